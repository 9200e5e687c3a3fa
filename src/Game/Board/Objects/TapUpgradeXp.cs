using System.Collections;
using System.Globalization;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A building that is ready for its next level says so, and takes it when it is tapped.</summary>
public sealed class TapUpgradeXp : Component, IBuildingAction
{
    // The building grows first; then its owner reads what that brings.
    private const float SummaryDelay = 1.5f;

    private static readonly RecordName<ProtoPrefab> LevelUpPin = new("LevelUpGuitarPick");

    private bool isOnBoard;

    /// <summary>The pin over the building calls for a tap.</summary>
    public bool IsReady { get; private set; }

    private static ModelRoot Game => ModelRoot.Instance;

    public void StartForGameboard()
    {
        isOnBoard = true;
        ForceCheckState();
    }

    public void LeaveGameboard()
    {
        isOnBoard = false;
        Show(isReady: false);
    }

    /// <summary>Looks again whether the building is ready. A guest raises nothing: he would raise what stands there in his own city.</summary>
    public void ForceCheckState()
    {
        var tile = isOnBoard && !Game.GameboardModel.Visiting ? Game.GameboardModel.GetOrigin(Transform.ToTileCoordinates().index) : null;
        Show(tile is not null && CanUpgrade(tile));
    }

    /// <summary>Rewards have brought a building all that its next level asks for.</summary>
    public static bool CanUpgrade(TileData tile) =>
        ProtoBuilding.Find(Game.ProtoDB, tile.Id)!.ConstructionData is { UpgradeTo.Length: > 0, UpgradeXpProgression: BuildingXPProgression.GRANT } construction
        && tile.Xp >= construction.UpgradeXp;

    public bool HandleTap(TileCoordinates coord)
    {
        var origin = new TileCoordinates(Game.GameboardModel.GetOriginIndex(coord.index));
        if (!IsReady || Game.GameboardModel.Get(origin) is not { } tile)
        {
            return false;
        }

        var from = ProtoBuilding.Find(Game.ProtoDB, tile.Id)!;
        var to = from.GetUpgradeTo(Game.ProtoDB)!;
        Show(isReady: false);
        Game.BuildModeModel.UpgradeBuildingLevel(origin, () => OnUpgradeEnded(from, to, origin));
        return true;
    }

    private static IEnumerator ShowSummary(ProtoBuilding from, ProtoBuilding to, TileCoordinates origin)
    {
        yield return Wait.Seconds(SummaryDelay);
        BuildingLevelUpDialogController.Show(from, to, origin, null);
    }

    private void OnUpgradeEnded(ProtoBuilding from, ProtoBuilding to, TileCoordinates origin)
    {
        if (Game.GameboardModel.Get(origin)?.Id != to.id)
        {
            // It was refused, and can be tried again.
            ForceCheckState();
            return;
        }

        GameComponent.Instance.StartRoutine(ShowSummary(from, to, origin));
        var score = BattlePassTaskHelper.CalculateCityScore(Game.ProtoDB, Game.LocalPlayerInfo.Blob).ToString(CultureInfo.InvariantCulture);
        StatManager.TrackCount("game_action", "special_building", from.id, "upgrade", null, score, to.Level(Game.ProtoDB) + 1);
    }

    private void Show(bool isReady)
    {
        if (IsReady == isReady)
        {
            return;
        }

        IsReady = isReady;
        GuitarPick.Kill(SceneObject);
        if (isReady && KvAssetManager.Load<SceneObject>(UIHelper.GetDialogData(LevelUpPin)?.prefabPath ?? "") is { } template)
        {
            var pin = GuitarPick.Spawn(template);
            (pin.Owner, pin.Follow) = (SceneObject, SceneObject.Get<BuildingViewModel>()?.CoinAnchor?.SceneObject ?? SceneObject);
        }
    }
}
