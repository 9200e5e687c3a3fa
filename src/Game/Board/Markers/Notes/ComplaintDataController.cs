using System.Globalization;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A complaint that opens when it is tapped, and closes when nobody sees it. What becomes of complaints is counted.</summary>
public sealed class ComplaintDataController : Component, IPointerClickHandler
{
    private string statPhylum = "";

    public int TileIndex { get; private set; }

    public Observable<bool> Expanded { get; } = new();

    public void SetData(int tileIndex, string statPhylum) => (TileIndex, this.statPhylum) = (tileIndex, statPhylum);

    public void Initialize() => Track("add");

    public void OnPointerClick(PointerEvent data) => Change(true, "click");

    public void OnClose() => Change(false, "close");

    public void HandleHidden() => Change(false, "minimize");

    private void Change(bool expanded, string what)
    {
        if (Expanded.Value != expanded)
        {
            Track(what);
            Expanded.Value = expanded;
        }
    }

    private void Track(string what)
    {
        var game = ModelRoot.Instance;
        var score = BattlePassTaskHelper.CalculateCityScore(game.ProtoDB, game.LocalPlayerInfo.Blob).ToString(CultureInfo.InvariantCulture);
        StatManager.TrackCount("game_action", "smiley", statPhylum, what, game.GameboardModel.Get(TileIndex)?.Id, score, 1);
    }
}
