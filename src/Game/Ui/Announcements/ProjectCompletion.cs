using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Where a completed project leads: to the place for its building, the storage, or the next advisor.</summary>
internal sealed class ProjectCompletion(ProtoProject project, SceneObject? placementVfx)
{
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

    private void FindUpgrade()
    {
        if (FirstBuilding(ProtoGrantItemType.BuildingXp) is { } building)
        {
            GrownBuilding.Show(building, placementVfx);
        }
    }
}
