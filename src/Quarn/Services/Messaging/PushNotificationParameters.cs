/*
 * Extends the basic message with extra data and options for three platforms. A Builder gathers the
 * values, the private constructor takes them over, and ToDictionary adds them to the JSON object
 * of the base class, where each option class supplies its own nested object.
 */
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Messaging;

/// <summary>A push message. What is built shares its dictionaries and options with the builder.</summary>
public sealed class PushNotificationParameters : BasicNotificationParameters
{
    /// <summary>
    /// Private, so an instance comes only from the nested Builder.
    /// </summary>
    private PushNotificationParameters(Builder builder)
        : base(builder.TemplateId, builder.TemplateParameters, builder.Locale)
    {
        ExtraData = builder.ExtraData;
        AmazonOptions = builder.AmazonOptions;
        AndroidOptions = builder.AndroidOptions;
        IOSOptions = builder.IOSOptions;
    }

    /// <summary>Comes back when the receiver opens the message.</summary>
    public IDictionary<string, string>? ExtraData { get; }

    public PnOptionsAmazon? AmazonOptions { get; }

    public PnOptionsAndroid? AndroidOptions { get; }

    public PnOptionsIOS? IOSOptions { get; }

    /// <summary>
    /// The base class writes the template, its parameters, the locale and, in a batch, the
    /// recipient. What is null here leaves no key behind.
    /// </summary>
    public override Dictionary<string, object?> ToDictionary(Pid? recipient)
    {
        var message = base.ToDictionary(recipient);
        AddPresent(message, "extra", ExtraData);
        // An options object that is present is written with all its keys, even those not set: an
        // empty PnOptionsAndroid gives "android" with a null collapse_key, while null options give
        // no "android" at all.
        AddPresent(message, "android", AndroidOptions?.ToDictionary());
        AddPresent(message, "ios", IOSOptions?.ToDictionary());
        AddPresent(message, "amazon", AmazonOptions?.ToDictionary());
        return message;
    }

    public new sealed class Builder(int templateId) : BasicNotificationParameters.Builder(templateId)
    {
        public IDictionary<string, string>? ExtraData { get; set; }

        public PnOptionsAmazon? AmazonOptions { get; set; }

        public PnOptionsAndroid? AndroidOptions { get; set; }

        public PnOptionsIOS? IOSOptions { get; set; }

        /// <summary>
        /// Hides the base method and doesn't override it, so the variable's type decides which one
        /// runs. Called through the base Builder type, Build makes a basic message without the push
        /// fields.
        /// </summary>
        public new PushNotificationParameters Build() => new(this);
    }
}

public sealed class PnOptionsAndroid
{
    /// <summary>A new message takes the place of an unread one with the same key.</summary>
    public string? CollapseKey { get; set; }

    public Dictionary<string, object?> ToDictionary() => new() { ["collapse_key"] = CollapseKey };
}

public sealed class PnOptionsAmazon
{
    public string? ConsolidationKey { get; set; }

    public Dictionary<string, object?> ToDictionary() => new() { ["consolidation_key"] = ConsolidationKey };
}

public sealed class PnOptionsIOS
{
    public string? ActionLocKey { get; set; }

    public int Badge { get; set; }

    public string? Category { get; set; }

    public bool Mutable { get; set; }

    public bool Silent { get; set; }

    public string? Sound { get; set; }

    /// <summary>
    /// Badge, Mutable and Silent can't be null, so they go out as 0 and false when not set. The
    /// strings go out as null.
    /// </summary>
    public Dictionary<string, object?> ToDictionary() => new()
    {
        ["action_loc_key"] = ActionLocKey,
        ["badge"] = Badge,
        ["category"] = Category,
        ["mutable"] = Mutable,
        ["silent"] = Silent,
        ["sound"] = Sound,
    };
}
