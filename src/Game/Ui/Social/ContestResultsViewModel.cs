using Spirefold.Engine;

namespace Spirefold;

/// <summary>How the player did in a contest. The winner places a tower.</summary>
public sealed class ContestResultsViewModel : ViewModelBase
{
    private static readonly RecordName<ProtoBuilding> Tower = new("BuildingHighrise");

    private ContestResultsDialogController? controller;

    public enum Mode
    {
        PRIZE = 0,
        NO_PRIZE = 1,
    }

    public int GetRank { get; private set; }

    public Mode GetMode => GetRank > 1 ? Mode.NO_PRIZE : Mode.PRIZE;

    public string GetRankLocKey => "ContestResultRank" + (GetRank % 100 is >= 11 and <= 13 ? "Other" : (GetRank % 10) switch
    {
        1 => "First",
        2 => "Second",
        3 => "Third",
        _ => "Other",
    });

    public string PrizeBuilding => Tower;

    public void Initialize(ContestResultsDialogController controller, Contest contest)
    {
        (this.controller, GetRank) = (controller, contest.GetRank(LocalPlayerInfo.Instance.Pid.Value.Value));
        base.Initialize(null, null);
        NotifyAllPropertiesChanged();
    }

    public void OnButtonPressed() => CloseDialog();

    public void CloseDialog()
    {
        controller?.OnBackButton();
        if (GetMode == Mode.PRIZE)
        {
            MergeController.ShowTileData(FindPlace().index, new TileData(Tower, SharedRandom.Int(0, ushort.MaxValue)));
        }
    }

    /// <summary>Beside the road that is nearest to where the player looks.</summary>
    private static TileCoordinates FindPlace()
    {
        var (board, focus) = (GameboardModel.Instance, GameboardCameraSystem.Instance.FocusPoint.Value);
        var middle = new TileCoordinates((int)focus.X, (int)focus.Y);
        var free = from road in board.Roads
                   orderby ((road.x - middle.x) * (road.x - middle.x)) + ((road.y - middle.y) * (road.y - middle.y))
                   from step in TileCoordinates.CardinalNeighborIndices
                   where board.Get(road.index + step)?.ZoneType(ModelRoot.Instance.ProtoDB) == ZoneType.EMPTY
                   select new TileCoordinates(road.index + step);
        return free.Append(middle).First();
    }
}
