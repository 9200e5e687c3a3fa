using Quarn.Core.Util;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Opens a box that is ready or paid for. For any other it offers to pay.</summary>
public sealed class MysteryBoxTimerDataController : Component, IPointerClickHandler
{
    public int Index { get; private set; }

    public TileData? TileData { get; private set; }

    public TimeSpan TimeLeft => CalculateTimeLeft(ModelRoot.Instance, TileData);

    public bool PaidThrough => TileData?.PaidThrough == true;

    /// <summary>Zero for what is no box.</summary>
    public static TimeSpan CalculateTimeLeft(ModelRoot modelRoot, TileData? tileData) =>
        tileData is not null && ProtoBuilding.Find(modelRoot.ProtoDB, tileData.Id)?.MysteryBox is { } box
            ? TimeSpanUtils.Max(TimeSpan.Zero, tileData.CreatedAt + box.Timer - modelRoot.TimeContext.UtcNow)
            : TimeSpan.Zero;

    public void SetData(int index, TileData? tileData) => (Index, TileData) = (index, tileData);

    public void OnPointerClick(PointerEvent data) => HandleClick();

    /// <summary>False during a visit.</summary>
    public bool HandleClick()
    {
        if (ToDoList.Controller is VisitController)
        {
            return false;
        }

        var (coord, timeLeft) = (new TileCoordinates(Index), TimeLeft);
        MysteryBoxController.Track("click", TileData?.Id, null, timeLeft);
        if (timeLeft == TimeSpan.Zero || PaidThrough)
        {
            MysteryBoxController.Open(coord, timeLeft, PaidThrough);
        }
        else
        {
            MysteryBoxController.Show(coord);
        }

        return true;
    }
}
