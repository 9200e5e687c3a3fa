using Spirefold.Engine;

namespace Spirefold;

/// <summary>The building that a task is about. A tap on the pin opens the season; one on the building looks into it.</summary>
public sealed class BattlePassBuildingPickDataController : Component, IPointerClickHandler
{
    public int Index { get; private set; }

    public TileData? TileData { get; private set; }

    public void SetData(int index, TileData? tileData) => (Index, TileData) = (index, tileData);

    public void OnPointerClick(PointerEvent data) => HandleClick();

    /// <returns>Whether the season opens. Guests have other things to do.</returns>
    public bool HandleClick() => ToDoList.Controller is not VisitController && BattlePassDialogController.Show();
}
