using Quarn.Core.Util;

namespace Quarn.Payments.IAP.Impl;

/// <summary>What a subscription costs at its beginning.</summary>
public sealed record IntroductoryPricing(
    IntroductoryPricing.IntroductoryTypes IntroductoryType, BillingPeriod.UnitOfTimeTypes UnitOfTime, int Duration, double Price)
{
    public enum IntroductoryTypes
    {
        Free_Trial = 0,
    }

    /// <summary>Null for an empty object. An unknown unit or type throws.</summary>
    public static IntroductoryPricing? FromDictionary(IDictionary<string, object?>? dictionary) => dictionary is not { Count: > 0 }
        ? null
        : new IntroductoryPricing(
            Enum.Parse<IntroductoryTypes>(dictionary.GetString("type") ?? "", ignoreCase: true),
            BillingPeriod.ReadUnit(dictionary),
            dictionary.GetInt("duration"),
            dictionary.GetDouble("price"));

    public Dictionary<string, object?> AsDictionary() => new()
    {
        ["unit_of_time"] = UnitOfTime.ToString(),
        ["duration"] = Duration,
        ["type"] = IntroductoryType.ToString(),
        ["price"] = Price,
    };
}
