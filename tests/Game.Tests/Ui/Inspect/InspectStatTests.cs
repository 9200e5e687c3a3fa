using Spirefold.Engine;
using Stat = Spirefold.InspectBuildingStatViewModel.Stat;

namespace Game.Tests.Ui.Inspect;

public sealed class InspectStatTests
{
    /// <summary>Amounts of one and more are whole numbers, smaller ones shares or chances.</summary>
    public static TheoryData<Stat, float, string, float, string> Cases { get; } = new()
    {
        { new() { BaseRate = 0.25f, AdjustedRate = 0.25f }, 25, "CurrencyChance", 0, "BonusDeltaPositiveChance" },
        { new() { BaseRate = 0.003f, AdjustedRate = 0.003f }, 0.3f, "CurrencyChance", 0, "BonusDeltaPositiveChance" },
        { new() { BaseRate = 2, AdjustedRate = 3.2f }, 3, "Currency", 1, "BonusDeltaPositive" },
        { new() { BaseRate = 2, AdjustedRate = 0.5f }, 50, "CurrencyChance", -2, "BonusDeltaNegative" },
        { new() { PerHour = true, ShowZero = true }, 0, "CurrencyPerHour", 0, "BonusDeltaPositive" },
        { new() { PerHour = true }, 0, "CurrencyPerHourChance", 0, "BonusDeltaPositiveChance" },
        { new() { BaseRate = 1000, AdjustedRate = 1500, ShowDelta = true }, 1500, "BonusDeltaPositive", 500, "BonusDeltaPositive" },
        { new() { AoeAmount = 0.2f }, 20, "BonusDeltaPositivePercent", 0, "BonusDeltaPositiveChance" },
        { new() { AoeAmount = 0.5f, AoeDelta = 0.456f, AoeShowRaw = true, AoeShowChance = true }, 50, "BonusDeltaPositiveChance", 0.46f, "BonusDeltaPositiveChance" },
    };

    [Theory]
    [MemberData(nameof(Cases))]
    public void NumbersAreToldInTheirWords(Stat stat, float amount, string key, float delta, string deltaKey)
    {
        using var host = new HeadlessHost();
        var row = new SceneObject("row").Add<InspectBuildingStatViewModel>();
        row.Initialize(null, [stat]);
        Assert.Equal((amount, key, delta, deltaKey), (row.GetAdjustedRate, row.GetAdjustedAmountLocKey, row.GetDeltaAmount, row.GetDeltaLocKey));
    }
}
