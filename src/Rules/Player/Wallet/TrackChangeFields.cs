namespace Spirefold;

/// <summary>What a transaction tells the tracking service about the grants that it makes.</summary>
public sealed class TrackChangeFields
{
    public CurrencyChangeFields? Currency { get; set; }
}
