using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Where a completed project leads: to the place for its building, the storage, or the next advisor.</summary>
internal sealed class ProjectCompletion(ProtoProject project, SceneObject? placementVfx)
{
    private const float SecondsToLook = 0.5f;
    private const float NearZoom = 0.15f;

    private static ModelRoot Game => ModelRoot.Instance;

    private static Vector2 Focus => GameboardCameraSystem.Instance.FocusPoint.Value;

    private IEnumerable<ProtoGrantEntry> Grants => project.RewardGrants ?? [];

    public void Run()
    {
        switch (project.OnComplete)
        {
            case ProtoProjectCompleteAction.FindBuildingPlacement:
                PlaceBuilding();
                break;
            case ProtoProjectCompleteAction.ShowNewAdvisor:
                ShowNewAdvisors();
                break;
            case ProtoProjectCompleteAction.StartZonePlacement:
                UIRootViewModel.Instance?.ShowBuildPanel();
                UIRootViewModel.Instance?.RefreshZoneProperties();
                break;
            case ProtoProjectCompleteAction.SendBalloon:
                Game.GameboardModel.CritterSystem.SpawnHotAirBalloon(usePresetColors: true);
                break;
            case ProtoProjectCompleteAction.PickMayorName:
                Preferences.Delete(NameChangeDialogController.kNameChangePlayerPrefKey);
                NameSetDialogController.Show();
                break;
            case ProtoProjectCompleteAction.CheckAutoCollect:
                BuildingCollectViewModel.RaiseCheckAutoCollect();
                Game.GameboardModel.RecalculateEconomy();
                break;
            case ProtoProjectCompleteAction.OpenStorage when !Game.BuildModeModel.IsBuildPanel.Value:
                MergeController.ShowStorage();
                break;
            case ProtoProjectCompleteAction.FindBuildingUpgrade:
                FindUpgrade();
                break;
        }
    }

    private static void Darken() => GlobalShaderManager.Instance?.MergeFade.Value = 0;

    private ProtoBuilding? FirstBuilding(ProtoGrantItemType type) =>
        Grants.Where(g => g.GrantType == type).Select(static g => Game.ProtoDB.GetDataByTypeAndId<ProtoBuilding>(g.Id ?? "")).FirstOrDefault(static b => b is not null);

    private void PlaceBuilding()
    {
        if (FirstBuilding(ProtoGrantItemType.Building) is { } building)
        {
            var place = Game.GameboardModel.FindOpenPlacementForBuilding(building, Focus);
            MergeController.ShowTileData(place.index, new TileData(building.id, SharedRandom.Int(0, ushort.MaxValue)), placementVfx);
            Darken();
        }
    }

    private void ShowNewAdvisors()
    {
        foreach (var grant in Grants.Where(static g => g.GrantType == ProtoGrantItemType.Currency))
        {
            if (Game.ProjectMonitoringSystem.Projects.Values.FirstOrDefault(p => p.ItemId == grant.Id) is { Schedule: var schedule })
            {
                EnhancementDialogController.Show(schedule);
            }
        }
    }

    /// <summary>Looks at the building that became better, or offers it out of the storage.</summary>
    private void FindUpgrade()
    {
        if (FirstBuilding(ProtoGrantItemType.BuildingXp) is not { } building)
        {
            return;
        }

        var blob = LocalPlayerInfo.Instance.Blob;
        var chain = new List<string>();
        for (var level = building.GetBase(Game.ProtoDB); level is not null; level = level.GetUpgradeTo(Game.ProtoDB))
        {
            chain.Add(level.id);
        }

        var standing = blob.Cities.Values.SelectMany(static c => c.TileDict).FirstOrDefault(t => chain.Contains(t.Value.Id ?? ""));
        if (standing.Value is not null)
        {
            var place = new TileCoordinates(standing.Key);
            GameboardCameraSystem.Instance.LookAtMe(new Vector2(place.x, place.y), SecondsToLook);
            GameboardCameraSystem.Instance.SetExtraZoom(NearZoom, SecondsToLook, freeze: false);
        }
        else if (chain.SelectMany(blob.BuildingStorage.GetEntriesForBuildingId).FirstOrDefault() is { } stored)
        {
            MergeController.ShowStorageEntry(Game.GameboardModel.FindOpenPlacementForBuilding(building, Focus).index, stored, placementVfx);
            Darken();
        }
    }
}
