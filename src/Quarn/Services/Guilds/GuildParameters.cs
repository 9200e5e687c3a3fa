/*
 * Builds the JSON bodies for creating and changing guilds. Each class has a static table of keys
 * with a writer for each, and ToDictionary runs its own table over the instance, leaving out the
 * keys whose value is null. The tables have no readers, so these records are written but not
 * filled from JSON. A new property reaches the JSON only when it is added to the table as well.
 */
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Guilds;

// What the guild service is told. What is null stays as it is.

public sealed class GuildCreateParameters(Pid creatorPlayerId, string? name) : GuildRecord
{
    /// <summary>
    /// The player's id is written as text. Empty text for description and alias, and an empty meta,
    /// become null and so are left out, while a level of 0 is written, because only null counts as
    /// missing. Locales has no key here and doesn't show up in the dictionary.
    /// </summary>
    private static readonly GuildKeys<GuildCreateParameters> Keys = new(
        ("creatorPlayerId", null, static x => x.CreatorPlayerId.ToString()),
        ("name", null, static x => x.Name),
        ("description", null, static x => GuildsUtil.NullIfEmpty(x.Description)),
        ("alias", null, static x => GuildsUtil.NullIfEmpty(x.Alias)),
        ("inviteStatus", null, static x => x.InviteStatus is { } status ? GuildsUtil.ToGuildService(status) : null),
        ("meta", null, static x => x.Meta is { Count: > 0 } ? x.Meta : null),
        ("additionalMaxMembers", null, static x => x.AdditionalMaxMembers),
        ("level", null, static x => x.Level));

    public Pid CreatorPlayerId { get; set; } = creatorPlayerId;

    public string? Name { get; set; } = name;

    /// <summary>Those in which the service looks for bad words.</summary>
    public string[]? Locales { get; set; }

    public string? Description { get; set; }

    public string? Alias { get; set; }

    public GuildInviteStatus? InviteStatus { get; set; }

    /// <summary>
    /// Starts empty so that a caller can add to it at once; empty and null give the same JSON.
    /// </summary>
    public IDictionary<string, object?>? Meta { get; set; } = new Dictionary<string, object?>();

    public int? AdditionalMaxMembers { get; set; }

    public int? Level { get; set; }

    public override Dictionary<string, object?> ToDictionary() => Keys.Write(this);
}

public sealed class GuildUpdateParameters : GuildRecord
{
    /// <summary>
    /// Nothing empty is turned into null here, unlike at creation: attributes with no property set
    /// are written as an empty object, and so are empty currencies or meta. Locales is left out of
    /// the dictionary here too.
    /// </summary>
    private static readonly GuildKeys<GuildUpdateParameters> Keys = new(
        ("attributes", null, static x => x.Attributes?.ToDictionary()),
        ("currencies", null, static x => x.Currencies),
        ("meta", null, static x => x.Meta));

    public GuildAttributesUpdateParameters? Attributes { get; set; }

    public IDictionary<string, int>? Currencies { get; set; }

    public IDictionary<string, object?>? Meta { get; set; }

    /// <inheritdoc cref="GuildCreateParameters.Locales"/>
    public string[]? Locales { get; set; }

    public override Dictionary<string, object?> ToDictionary() => Keys.Write(this);
}

public sealed class GuildAttributesUpdateParameters : GuildRecord
{
    /// <summary>
    /// Empty text is written as it is, so a description of "" is sent as a change, while null
    /// leaves the key out.
    /// </summary>
    private static readonly GuildKeys<GuildAttributesUpdateParameters> Keys = new(
        ("name", null, static x => x.Name),
        ("description", null, static x => x.Description),
        ("alias", null, static x => x.Alias),
        ("inviteStatus", null, static x => x.InviteStatus is { } status ? GuildsUtil.ToGuildService(status) : null),
        ("memberCount", null, static x => x.MemberCount),
        ("additionalMaxMembers", null, static x => x.AdditionalMaxMembers),
        ("level", null, static x => x.Level));

    public string? Name { get; set; }

    public string? Description { get; set; }

    public string? Alias { get; set; }

    public GuildInviteStatus? InviteStatus { get; set; }

    public int? MemberCount { get; set; }

    public int? AdditionalMaxMembers { get; set; }

    public int? Level { get; set; }

    public override Dictionary<string, object?> ToDictionary() => Keys.Write(this);
}

/// <param name="name">The currency's.</param>
public sealed class GuildCurrencyTransaction(string? name, int amount, string? comment) : GuildRecord
{
    /// <summary>
    /// Amount can't be null, so it is written even when 0: "gold" with 5 and no comment gives name
    /// and amount alone.
    /// </summary>
    private static readonly GuildKeys<GuildCurrencyTransaction> Keys = new(
        ("name", null, static x => x.Name),
        ("amount", null, static x => x.Amount),
        ("comment", null, static x => x.Comment));

    /// <summary>
    /// Starts without a name and with amount 0, for callers that fill it through the setters.
    /// </summary>
    public GuildCurrencyTransaction()
        : this(null, 0, null)
    {
    }

    public string? Name { get; set; } = name;

    public int Amount { get; set; } = amount;

    public string? Comment { get; set; } = comment;

    public override Dictionary<string, object?> ToDictionary() => Keys.Write(this);
}
