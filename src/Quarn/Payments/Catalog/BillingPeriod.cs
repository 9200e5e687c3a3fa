using Quarn.Core.Util;

namespace Quarn.Payments.IAP.Impl;

/// <summary>How long a subscription lasts until it is paid again.</summary>
public sealed record BillingPeriod(BillingPeriod.UnitOfTimeTypes UnitOfTime, int Duration, IntroductoryPricing? IntroPricing = null)
{
    public enum UnitOfTimeTypes
    {
        Day = 0,
        Week = 1,
        Month = 2,
        Year = 3,
    }

    /// <summary>Null for an empty object. An unknown unit throws.</summary>
    public static BillingPeriod? FromDictionary(IDictionary<string, object?>? dictionary) => dictionary is not { Count: > 0 }
        ? null
        : new BillingPeriod(
            ReadUnit(dictionary),
            dictionary.GetInt("duration"),
            IntroductoryPricing.FromDictionary(dictionary.GetDictionary("introductory_pricing")));

    public Dictionary<string, object?> AsDictionary()
    {
        var dictionary = new Dictionary<string, object?> { ["unit_of_time"] = UnitOfTime.ToString(), ["duration"] = Duration };
        if (IntroPricing is not null)
        {
            dictionary["introductory_pricing"] = IntroPricing.AsDictionary();
        }

        return dictionary;
    }

    internal static UnitOfTimeTypes ReadUnit(IDictionary<string, object?> dictionary) =>
        Enum.Parse<UnitOfTimeTypes>(dictionary.GetString("unit_of_time") ?? "", ignoreCase: true);
}
