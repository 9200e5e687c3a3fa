using Quarn.Core.QLogger;
using Result = Spirefold.ProtoGrantResult;

namespace Spirefold;

/// <summary>What is on a card.</summary>
public sealed class GrantResultEntryViewModel : ViewModelBase
{
    public enum GrantResultType
    {
        Unknown = 0,
        Currency = 1,
        Building = 2,
        Hero = 3,

        /// <summary>Another crate.</summary>
        LootPack = 4,
    }

    public Result? GrantResult { get; private set; }

    public ProtoRarity? Rarity { get; private set; }

    public GrantResultType Type
    {
        get
        {
            switch (GrantResult?.GrantType)
            {
                case Result.Type.Currency:
                    return GrantResultType.Currency;
                case Result.Type.Building or Result.Type.BuildingXp:
                    return GrantResultType.Building;
                case Result.Type.Hero:
                    return GrantResultType.Hero;
                case Result.Type.LootPack:
                    return GrantResultType.LootPack;
                default:
                    Log<GrantResultEntryViewModel>.Error("Unexpected grant type {0}", GrantResult?.GrantType);
                    return GrantResultType.Unknown;
            }
        }
    }

    public string BuildingId => GrantResult?.Id ?? "";

    public string Icon => GrantResult switch
    {
        { GrantType: Result.Type.LootPack } => Find<ProtoLootPack>()?.Icon ?? "",
        { GrantType: Result.Type.Currency } => Find<ProtoCurrency>()?.Icon ?? "",
        _ => "",
    };

    public bool IconExists => Icon.Length > 0;

    public int Quantity => GrantResult?.Amount ?? 0;

    public bool QuantityGreaterThan1 => Quantity > 1;

    public string Title => GameHelper.NameOf(Name);

    /// <summary>"2 cottages", or so many gems. Cards of a hero are no heroes.</summary>
    public string TitleWithQuantity => IsHero ? Title : GameHelper.NameOf(Name, Quantity);

    public string HeroId => IsHero ? GrantResult!.Id! : "";

    public string? BuildingPaletteId => null;

    public int BuildingSeed => -1;

    public string HeroRarity => GrantResult?.GrantType == Result.Type.Hero ? Find<ProtoCitizen>()?.RarityId ?? "" : "";

    public bool IsHero => HeroRarity.Length > 0;

    public bool IsBuilding => GrantResult?.GrantType is Result.Type.Building or Result.Type.BuildingXp;

    /// <summary>It waits there until the player places it.</summary>
    public bool GoesToStorage => GrantResult?.GrantType == Result.Type.Building;

    /// <summary>Met through this very reward, however many cards bring the same hero.</summary>
    public bool IsHeroNew
    {
        get
        {
            if (GrantResult?.GrantType != Result.Type.Hero || Find<ProtoCitizen>() is not { } hero)
            {
                return false;
            }

            var player = LocalPlayerInfo.Instance.Blob;
            var levels = CitizenData.GetHeroLevelIds(player.ProtoDB, hero);
            return player.Citizens.Any(c => levels.Contains(c.Id!) && c is { Level: 0 } && c.Xp <= AmountOnOtherCards);
        }
    }

    /// <summary>His cards are what he learns from.</summary>
    public bool IsHeroKnown => IsHero && !IsHeroNew;

    /// <summary>What a hero is sent to earn first.</summary>
    public string HeroReward
    {
        get
        {
            var database = ModelRoot.Instance.ProtoDB;
            var work = database.EnumerateDataByType<ProtoCitizenAction>().Where(a => a.CitizenId == HeroId).MinBy(static a => a.LevelUnlock);
            return database.GetDataByTypeAndId<ProtoCurrency>(work?.LootCurrency1 ?? "")?.Icon ?? "";
        }
    }

    /// <summary>The player never had one.</summary>
    public bool IsNew => IsBuilding ? !LocalPlayerInfo.Instance.Blob.DiscoveredIds.Contains(BuildingId) : IsHeroNew;

    public string RarityTitle => Rarity is null ? "" : GameHelper.T(Rarity.Name.Package, Rarity.Name.Key);

    public bool HasRarity => Rarity is not null;

    public string? ColorHeader => Rarity?.Color?.Header;

    public string? ColorHeaderAccent => Rarity?.Color?.HeaderAccent;

    public string? ColorHeaderGradientStart => Rarity?.Color?.HeaderGradientStart;

    public string? ColorHeaderGradientStop => Rarity?.Color?.HeaderGradientStop;

    private new LocalizedObjectReference? Name => GrantResult?.GrantType switch
    {
        Result.Type.Currency => Find<ProtoCurrency>()?.Name,
        Result.Type.Building or Result.Type.BuildingXp => Find<ProtoBuilding>()?.Name,
        Result.Type.LootPack => Find<ProtoLootPack>()?.Name,
        Result.Type.Hero => Find<ProtoCitizen>()?.Name,
        _ => null,
    };

    private int AmountOnOtherCards => SceneObject.GetAbove<GrantResultViewModel>()?.CardConfigs
        .Where(c => c.GrantResult != GrantResult && c.GrantResult.GrantType == Result.Type.Hero && c.GrantResult.Id == GrantResult!.Id).Sum(static c => c.GrantResult.Amount) ?? 0;

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        base.Initialize(parent, models);
        GrantResult = models is [Result result, ..] ? result : null;
        Rarity = RarityOf(GrantResult);
        if (IsHeroNew && !ToDoList.HasController<ProjectCompleteDialogController>(c => c.DiscoveryId == GrantResult!.Id))
        {
            // It waits until the cards and the store are closed.
            ProjectCompleteDialogController.Show(ProjectCompleteDialogController.AnnouncementType.CitizenDiscovered, GrantResult!.Id);
        }

        NotifyAllPropertiesChanged();
    }

    /// <summary>Only buildings and heroes have one.</summary>
    internal static ProtoRarity? RarityOf(Result? result)
    {
        var database = ModelRoot.Instance.ProtoDB;
        var rarity = result switch
        {
            { GrantType: Result.Type.Hero, Id: { } hero } => database.GetDataByTypeAndId<ProtoCitizen>(hero)?.RarityId,
            { GrantType: Result.Type.Building or Result.Type.BuildingXp, Id: { } building } => database.GetDataByTypeAndId<ProtoBuilding>(building)?.Rarity,
            _ => null,
        };
        return string.IsNullOrWhiteSpace(rarity) ? null : database.GetDataByTypeAndId<ProtoRarity>(rarity);
    }

    private T? Find<T>()
        where T : ProtoData => ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<T>(GrantResult?.Id ?? "");
}
