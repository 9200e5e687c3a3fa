namespace Spirefold;

/// <summary>A number with its sign, and the words that it is told in.</summary>
public sealed class InspectBuildingStatViewModel : ViewModelBase
{
    private Stat stat = new();

    public enum BonusState
    {
        NORMAL = 0,
        POSITIVE = 1,
        NEGATIVE = 2,
    }

    public string? GetIcon => stat.Icon.Length > 0
        ? stat.Icon
        : Find<ProtoCurrency>()?.Icon is { Length: > 0 } currency ? currency : Find<ProtoCityItem>()?.Icon;

    public float GetBaseRate => GetAmount(BaseRate, isDelta: false);

    public float GetAdjustedRate => GetAmount(AdjustedRate, isDelta: false);

    public float GetDeltaAmount => GetAmount(DeltaAmount, isDelta: true);

    public BonusState GetBonusState => DeltaAmount switch { 0 => BonusState.NORMAL, > 0 => BonusState.POSITIVE, _ => BonusState.NEGATIVE };

    public string GetBaseAmountLocKey => GetRateKey(BaseRate);

    public string GetAdjustedAmountLocKey => GetRateKey(AdjustedRate);

    public string GetDeltaLocKey => stat.AoeAmount is null ? GetDeltaKey(DeltaAmount, stat.ShowZero) : GetAoeKey(DeltaAmount, isDelta: true);

    private float BaseRate => stat.AoeAmount ?? stat.BaseRate;

    private float AdjustedRate => stat.AoeAmount ?? stat.AdjustedRate;

    private float DeltaAmount => stat.AoeDelta ?? (AdjustedRate - BaseRate);

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        base.Initialize(parent, models);
        stat = models is [Stat shown, ..] ? shown : new Stat();
        NotifyAllPropertiesChanged();
    }

    private static bool IsWhole(float amount) => amount is <= -1 or >= 1;

    private static string GetDeltaKey(float delta, bool showZero) => delta switch
    {
        _ when showZero && IsNothing(delta) => "BonusDeltaPositive",
        <= -1 => "BonusDeltaNegative",
        < 0 => "BonusDeltaNegativeChance",
        < 1 => "BonusDeltaPositiveChance",
        _ => "BonusDeltaPositive",
    };

    private static bool IsNothing(float amount) => MathF.Abs(amount) < Stat.Nothing;

    // Small amounts are shares, in percent. One of less than a percent isn't nothing yet.
    private float GetAmount(float amount, bool isDelta) =>
        stat.ShowZero && IsNothing(amount) ? 0
        : stat.ShowFraction && MathF.Abs(amount) < 10 ? MathF.Round(amount * 10) / 10
        : IsWhole(amount) ? MathF.Round(amount)
        : stat.AoeShowRaw && isDelta ? MathF.Round(amount * 100) / 100
        : MathF.Abs(amount) < 0.01f ? MathF.Round(amount * 1000) / 10
        : MathF.Round(amount * 100);

    private string GetRateKey(float amount)
    {
        if (stat.AoeAmount is not null)
        {
            return GetAoeKey(amount, isDelta: false);
        }

        if (stat.ShowDelta)
        {
            return GetDeltaKey(amount, stat.ShowZero);
        }

        var unit = stat.ShowMultiple ? "Multiple" : IsWhole(amount) || stat.ShowFraction || (stat.ShowZero && IsNothing(amount)) ? "" : "Chance";
        return (stat.PerHour ? "CurrencyPerHour" : "Currency") + unit;
    }

    private string GetAoeKey(float amount, bool isDelta) => amount switch
    {
        _ when isDelta || stat.AoeShowChance => GetDeltaKey(amount, showZero: false),
        <= -1 => "BonusDeltaNegative",
        < 0 => "BonusDeltaNegativePercent",
        < 1 => "BonusDeltaPositivePercent",
        _ => "BonusDeltaPositive",
    };

    private T? Find<T>()
        where T : ProtoData => ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<T>(stat.ItemId);

    /// <summary>One number about a building, before and after what changes it.</summary>
    public sealed record Stat
    {
        /// <summary>Less is no more than a rounding.</summary>
        public const float Nothing = 0.0001f;

        /// <summary>A currency, an item of the city, or any word if there is an icon.</summary>
        public string ItemId { get; init; } = "";

        /// <summary>Empty for that of the item.</summary>
        public string Icon { get; init; } = "";

        public float BaseRate { get; init; }

        public float AdjustedRate { get; init; }

        /// <summary>Shown as a gain.</summary>
        public bool ShowDelta { get; init; }

        /// <summary>Shown as a factor.</summary>
        public bool ShowMultiple { get; init; }

        /// <summary>Nothing is shown as 0, not as 0%.</summary>
        public bool ShowZero { get; init; }

        /// <summary>Small amounts keep a decimal, and are no chances.</summary>
        public bool ShowFraction { get; init; }

        public bool PerHour { get; init; }

        /// <summary>What the building does to each of its neighbours, in place of the rates.</summary>
        public float? AoeAmount { get; init; }

        /// <summary>What it does to all of them together.</summary>
        public float? AoeDelta { get; init; }

        /// <summary>Small changes keep two decimals and don't become a percentage.</summary>
        public bool AoeShowRaw { get; init; }

        /// <summary>The amount is a chance, not a share.</summary>
        public bool AoeShowChance { get; init; }
    }
}
