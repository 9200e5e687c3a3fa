using static Spirefold.BuildingLevelUpInfoItem;

namespace Spirefold;

/// <summary>What a building is now, and what it does better than before.</summary>
public sealed class BuildingLevelUpViewModel : ViewModelBase
{
    private const string Texts = "Building";
    private const string VehicleEarnings = "LevelUp_Stat_VehicleEarnings";
    private const string VisitorEarnings = "LevelUp_Stat_VisitorEarnings";

    // Less than one point can't be earned.
    private const float LeastEarnings = 1;
    private const float LeastDifference = 0.01f;

    private static readonly TextName CityScoreTitle = new(Texts, "LevelUp_Stat_CityScore");
    private static readonly TextName VehicleCountTitle = new(Texts, "LevelUp_Stat_VehicleCount");
    private static readonly TextName CoinCapTitle = new(Texts, "LevelUp_Stat_CoinCap");
    private static readonly TextName ObjectSingular = new("Util", "ObjectSingular");
    private static readonly RecordName<ProtoCityItem> CityScore = new("CityScore");
    private static readonly AssetName<Engine.Sprite> HomesIcon = new("ui_icon_inspectpop_homes");
    private static readonly AssetName<Engine.Sprite> VaultIcon = new("icon_coin_vault");
    private static readonly string[] CurrencyOrder = ["Coin", "EPYellow", "EPGreen", "EPViolet", "EPPink", "EPWhite", "EPRandom"];

    private BuildingLevelUpDialogController? controller;
    private ProtoBuilding? toBuilding;
    private TileCoordinates tileCoordinates;
    private ComparisonData[] statChanges = [];

    /// <summary>Counted from 1.</summary>
    public int GetBuildingLevel => toBuilding is null ? 0 : toBuilding.Level(Database) + 1;

    public string GetBuildingName => toBuilding is null ? "" : GameHelper.T(ObjectSingular, GameHelper.TK(toBuilding.Name.Package!, toBuilding.Name.Key!, 1));

    public string? BuildingId => toBuilding?.id;

    public string? BuildingPaletteId => BuildingPaint.NameOf(tileCoordinates);

    public int BuildingSeed => Tile?.Seed ?? -1;

    public int GetStatChangeCount => statChanges.Length;

    private static IProtoDatabase Database => ModelRoot.Instance.ProtoDB;

    /// <summary>Where it stands.</summary>
    public TileData? Tile => ModelRoot.Instance.GameboardModel.Get(tileCoordinates);

    public void Initialize(BuildingLevelUpDialogController newController, ProtoBuilding fromBuilding, ProtoBuilding newBuilding, TileCoordinates coord)
    {
        (controller, toBuilding, tileCoordinates) = (newController, newBuilding, coord);
        Initialize(null, null);
        statChanges = [.. Compare(fromBuilding, newBuilding)];
        NotifyAllPropertiesChanged();
        foreach (var row in SceneObject.GetAllBelow<BuildingLevelUpInfoItem>(includeInactive: true))
        {
            row.Initialize(statChanges.ElementAtOrDefault(row.ComparisonDataIndex));
        }
    }

    public void Close() => controller?.OnBackButton();

    /// <summary>What a trip of its vehicles earns.</summary>
    public float GetRoutingCurrencyRate(string currencyId, ProtoBuilding building, float times)
    {
        ProtoCityLootDrop[]?[] loot = building.RoutingData is { } routing ? [routing.LootArrive, routing.LootArriveCar, routing.LootDepart, routing.LootReturn] : [];
        return RoundDown(loot.Sum(drops => AddCurrencyRate(currencyId, drops, times)));
    }

    /// <summary>What a visitor brings.</summary>
    public float GetOutingCurrencyRate(string currencyId, ProtoBuilding building, float times) => AddCurrencyRate(currencyId, building.OutingData.LootDrops, times);

    private static float RoundDown(float earnings) => earnings < LeastEarnings ? 0 : earnings;

    private static string FirstTitle(params ReadOnlySpan<string> keys)
    {
        foreach (var key in keys)
        {
            if (GameHelper.LocKeyExists(Texts, key))
            {
                return GameHelper.T(Texts, key);
            }
        }

        return "";
    }

    private static string? IconOf(string currency) =>
        Database.GetDataByTypeAndId<ProtoCurrency>(currency)?.Icon ?? Database.GetDataByTypeAndId<ProtoCityItem>(currency)?.Icon;

    /// <summary>The city around the building has its say.</summary>
    private float AddCurrencyRate(string currencyId, ProtoCityLootDrop[]? lootDrops, float times)
    {
        var economy = ModelRoot.Instance.CityEconomy;
        return (lootDrops ?? []).Where(d => d.ItemId == currencyId && d.Amount > 0)
            .Sum(d => economy.GetModifier(tileCoordinates.index, currencyId)?.Evaluate(d.Amount * times) ?? (d.Amount * times));
    }

    private IEnumerable<ComparisonData> Compare(ProtoBuilding from, ProtoBuilding to)
    {
        var car = Database.GetDataByTypeAndId<ProtoCar>(to.CarType ?? "");
        if (from.CityScore != to.CityScore)
        {
            yield return new(InfoMode.CityScore, GameHelper.T(CityScoreTitle), CityScore.In(Database)?.Icon, null, from.CityScore, to.CityScore);
        }

        foreach (var currency in CurrencyOrder)
        {
            var (before, after) = (GetRoutingCurrencyRate(currency, from, 1), GetRoutingCurrencyRate(currency, to, 1));
            if (MathF.Abs(before - after) > LeastDifference)
            {
                var title = FirstTitle($"{VehicleEarnings}_{to.CarType}_{currency}", $"{VehicleEarnings}_{to.CarType}", $"{VehicleEarnings}_{currency}", VehicleEarnings);
                yield return new(InfoMode.VehicleCurrencyReturnRate, title, IconOf(currency), car?.DepartIcon, before, after);
            }
        }

        foreach (var currency in CurrencyOrder)
        {
            var (before, after) = (RoundDown(GetOutingCurrencyRate(currency, from, 1)), RoundDown(GetOutingCurrencyRate(currency, to, 1)));
            if (MathF.Abs(before - after) > LeastDifference)
            {
                yield return new(InfoMode.VisitationCurrencyReturnRate, FirstTitle($"{VisitorEarnings}_{currency}", VisitorEarnings), IconOf(currency), HomesIcon, before, after);
            }
        }

        if ((from.RoutingData?.CarCount ?? 0, to.RoutingData?.CarCount ?? 0) is var (carsBefore, carsAfter) && carsBefore != carsAfter)
        {
            var title = GameHelper.T2(VehicleCountTitle, "vehicle", GameHelper.TK("Dialogs", to.CarType + "_name"));
            yield return new(InfoMode.VehicleCount, title, car?.DepartIcon, null, carsBefore, carsAfter);
        }

        if (LocalPlayerInfo.Instance.Blob.GetPurseGain(to.id) is > 0 and var gain)
        {
            yield return new(InfoMode.CoinLimit, GameHelper.T(CoinCapTitle), VaultIcon, null, to.MaxGold - gain, to.MaxGold);
        }
    }
}
