using Quarn.Core.ErrorHandling;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Guilds;

/// <summary>0 is the id that bad text gives. A number is taken as it is.</summary>
public readonly record struct GuildId
{
    public GuildId(long value)
    {
        Preconditions.True(value > 0, "guildId > 0");
        Value = value;
    }

    public GuildId(string? text) => Value = IdText.TryParse(text, out var value) ? new GuildId(value).Value : 0;

    public long Value { get; }

    public override string ToString() => ConvertInvariant.ToString(Value);
}
