using Quarn.Content.QLocalization;
using Quarn.Core.QLogger;

namespace Spirefold;

/// <summary>The building on a card, as a building of the tray is shown.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class GrantResultEntryBuildingViewModel : ViewModelBase
{
    private ProtoBuilding? building;
    private ProtoRarity? rarity;

    public int Population => 0;

    public int Xp => 0;

    public int EntryCount => 1;

    public bool ShowEntryCount => false;

    public string Rarity => rarity?.id ?? "";

    public int Level => building is null ? 0 : building.Level(ModelRoot.Instance.ProtoDB) + 1;

    public bool HasLevel => building?.HasLevels ?? false;

    public int CityScore => building?.CityScore ?? 0;

    public new LocalizerToken? Name => building is null ? null : GameHelper.TK(building.Name.Package!, building.Name.Key!, 1);

    public string BuildingId => building?.id ?? "";

    public string? PaletteId => null;

    public int RngSeed => -1;

    public string? ColorHeader => rarity?.Color?.Header;

    public string? ColorHeaderAccent => rarity?.Color?.HeaderAccent;

    public string? ColorBody => rarity?.Color?.Body;

    public string? ColorBodyAccent => rarity?.Color?.BodyAccent;

    public string? ColorFooter => rarity?.Color?.Footer;

    public string? ColorFooterAccent => rarity?.Color?.FooterAccent;

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        var database = ModelRoot.Instance.ProtoDB;
        if (!ValidateArguments(models, out string? id))
        {
            Log<GrantResultEntryBuildingViewModel>.Error("invalid models {0}", models);
        }
        else if (database.GetDataByTypeAndId<ProtoBuilding>(id) is not { } found)
        {
            Log<GrantResultEntryBuildingViewModel>.Error("unable to find building {0}", id);
        }
        else if (database.GetDataByTypeAndId<ProtoRarity>(found.Rarity ?? "") is not { } foundRarity)
        {
            Log<GrantResultEntryBuildingViewModel>.Error("unable to find rarity {0}", found.Rarity);
        }
        else
        {
            (building, rarity) = (found, foundRarity);
            base.Initialize(parent, models);
            NotifyAllPropertiesChanged();
        }
    }
}
