/*
 * Carries the values that CreateGoodsPurchaseTrack and CreateGoodsUseTrack share, and which their
 * helper Goods copies into the call's JSON.
 */
namespace Quarn.Qdk.Services.Track;

/// <summary>Something that a player bought or used up, and what it cost.</summary>
public sealed record GoodsRecord(string? GoodsName, GoodsType GoodsType, GoodsSubtype GoodsSubtype, Taxonomy? Taxonomy = null)
{
    /// <summary>
    /// The numbers here are optional and are copied without a range check, so zero and negative
    /// values are passed on too.
    /// </summary>
    public double? Amount1 { get; init; }

    public double? TotalAmount { get; init; }

    /// <summary>
    /// The four currencies are handed over as one numbered group, so their order matters.
    /// </summary>
    public string? Currency1 { get; init; }

    public string? Currency2 { get; init; }

    public string? Currency3 { get; init; }

    public string? Currency4 { get; init; }

    public string? CurrencyFlow { get; init; }

    public double? Value1 { get; init; }

    public double? Value2 { get; init; }

    public double? Value3 { get; init; }

    public double? Value4 { get; init; }

    public double? PaidAmount { get; init; }

    public double? PaidBalance { get; init; }

    public double? FreeAmount { get; init; }

    public double? FreeBalance { get; init; }

    public double? SampleRate { get; init; }
}
