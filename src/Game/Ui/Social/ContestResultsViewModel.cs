using Spirefold.Engine;

namespace Spirefold;

/// <summary>How the player did in a contest. The winner may place a tower.</summary>
public sealed class ContestResultsViewModel : ViewModelBase
{
    private static readonly RecordName<ProtoBuilding> Tower = new("BuildingHighrise");

    private ContestResultsDialogController? controller;
    private Contest? contest;

    public enum Mode
    {
        PRIZE = 0,
        NO_PRIZE = 1,
    }

    [Authored] public PodiumViewModel? Podium { get; set; }

    public int GetRank => contest?.GetRank(LocalPlayerInfo.Instance.Pid.Value.Value) ?? 1;

    public int CountPlayers => contest?.Standings.Count() ?? 0;

    public Mode GetMode { get; private set; }

    public string GetRankLocKey => "ContestResultRank" + (GetRank % 100 is >= 11 and <= 13 ? "Other" : (GetRank % 10) switch
    {
        1 => "First",
        2 => "Second",
        3 => "Third",
        _ => "Other",
    });

    public string PrizeBuilding => Tower;

    public void Initialize(ContestResultsDialogController controller, int contestNum)
    {
        (this.controller, contest) = (controller, PlayerNameCache.Instance.GetContest(contestNum));
        GetMode = GetRank > 1 ? Mode.NO_PRIZE : Mode.PRIZE;
        Initialize(null, null);
        Podium?.Show(this, contest);
        NotifyAllPropertiesChanged();
    }

    public void OnButtonPressed() => CloseDialog();

    public void CloseDialog()
    {
        if (GetMode == Mode.PRIZE)
        {
            controller?.WhenAcknowledged = PlaceTower;
        }

        controller?.OnBackButton();
    }

    /// <summary>Out of the storage, where it lies until it is placed.</summary>
    private static void PlaceTower()
    {
        var game = ModelRoot.Instance;
        if (game.LocalPlayerInfo.Blob.BuildingStorage.GetNextEntryByBuildingId(Tower) is { } tower)
        {
            var place = game.GameboardModel.FindOpenPlacementForBuilding(ProtoBuilding.Find(game.ProtoDB, Tower)!, GameboardCameraSystem.Instance.FocusPoint.Value);
            MergeController.ShowStorageEntry(place.index, tower);
        }
    }
}
