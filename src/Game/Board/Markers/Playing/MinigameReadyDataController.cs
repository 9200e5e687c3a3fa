using Spirefold.Engine;

namespace Spirefold;

/// <summary>Guests play at once; at home a tap looks into the building, where the game is.</summary>
public sealed class MinigameReadyDataController : Component, IPointerClickHandler
{
    private int index;

    public string? MinigameId { get; private set; }

    public void SetData(int index, string? minigameId) => (this.index, MinigameId) = (index, minigameId);

    public void OnPointerClick(PointerEvent data) => GameboardInputSystem.Instance.PointerClicked(new TileCoordinates(index));

    public bool HandleClick()
    {
        if (MinigameReady.GetCooldownSeconds(MinigameId) > 0 || ToDoList.Controller is not VisitController visit)
        {
            return false;
        }

        visit.PlayMinigame();
        return true;
    }
}
