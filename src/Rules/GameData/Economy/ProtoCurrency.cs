/*
 * Describes a currency: its starting and maximum amounts, its look, its unlocking feature and its
 * exchange rate for time. QuantityForTime turns a time span into an amount by way of the
 * TimeConversion steps, while the BlipItem members pass on the blip settings.
 */
using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>A kind of money.</summary>
[ProtoContract]
public sealed partial class ProtoCurrency : ProtoData, BlipItem
{
    [ProtoMember(1)] public int StartingFreeAmount { get; set; }
    [ProtoMember(3)] public bool ShouldTrackEconomy { get; set; }
    [ProtoMember(4)] public string? LocKey { get; set; }
    [ProtoMember(5)] public string? FontSprite { get; set; }
    [ProtoMember(6)] public string? HexColor { get; set; }
    [ProtoMember(7)] public string? Icon { get; set; }
    [ProtoMember(8)] public string? Icon2 { get; set; }
    [ProtoMember(9)] public string? BlipPrefab { get; set; }
    [ProtoMember(10)] public float BlipFrequency { get; set; }
    [ProtoMember(11)] public string? HUDBlipPrefab { get; set; }
    [ProtoMember(13)] public bool Celebrate { get; set; }
    [ProtoMember(14)] public int MaxAmount { get; set; }
    [ProtoMember(15)] public string? MaxAmountCheatFlag { get; set; }
    [ProtoMember(16)] public ProtoFeature UnlockFeature { get; set; }
    /// <summary>
    /// Must be sorted by rising Time, because QuantityForTime takes the last step that fits and
    /// falls back on the first.
    /// </summary>
    [ProtoMember(17)] public TimeStep[]? TimeConversion { get; set; }

    public LocalizedObjectReference Name => new() { Package = "Currency", Key = GetLocKey() + "_name" };

    public string GetLocKey() => string.IsNullOrEmpty(LocKey) ? id : LocKey;

    string? BlipItem.GetHUDBlipPrefab() => HUDBlipPrefab;

    string? BlipItem.GetBlipPrefab() => BlipPrefab;

    float BlipItem.GetBlipFrequency() => BlipFrequency;

    public bool IsUnlocked(IProtoDatabase database, PlayerBlob? playerBlob) => GrantHelper.IsFeatureUnlocked(playerBlob, UnlockFeature);

    /// <summary>What that much time costs, at the rate of the longest step that it reaches.</summary>
    public int QuantityForTime(TimeSpan time)
    {
        if (TimeConversion is not [var step, ..])
        {
            throw new InvalidOperationException("null or empty TimeConversion");
        }

        // A time shorter than the first step still uses that step's rate. With steps of 1 hour for
        // 10 and 24 hours for 120, 30 hours use the second step and 30 minutes the first.
        step = TimeConversion.LastOrDefault(s => s.Time <= time) ?? step;
        // Proportional to the step and rounded up: in that example 30 hours cost 30 / 24 * 120 =
        // 150, and 61 minutes cost 10.17, so 11.
        return (int)Math.Ceiling((double)time.Ticks / step.Time.Ticks * step.Quantity);
    }

    /// <summary>What a span of time is worth in the currency.</summary>
    [ProtoContract]
    public sealed partial class TimeStep
    {
        [ProtoMember(1)] public TimeSpan Time { get; set; }
        [ProtoMember(2)] public int Quantity { get; set; }
    }
}
