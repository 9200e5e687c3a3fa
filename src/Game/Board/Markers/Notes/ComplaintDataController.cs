using System.Globalization;

namespace Spirefold;

/// <summary>What a building lacks. What becomes of complaints is counted.</summary>
public sealed class ComplaintDataController : NoteDataController
{
    private string statPhylum = "";

    public int TileIndex { get; private set; }

    public void SetData(int tileIndex, string statPhylum) => (TileIndex, this.statPhylum) = (tileIndex, statPhylum);

    public void Initialize() => Track("add");

    public void HandleHidden() => Change(false, "minimize");

    protected override void Change(bool expanded, string what)
    {
        if (Expanded.Value != expanded)
        {
            Track(what);
            base.Change(expanded, what);
        }
    }

    private void Track(string what)
    {
        var game = ModelRoot.Instance;
        var score = BattlePassTaskHelper.CalculateCityScore(game.ProtoDB, game.LocalPlayerInfo.Blob).ToString(CultureInfo.InvariantCulture);
        StatManager.TrackCount("game_action", "smiley", statPhylum, what, game.GameboardModel.Get(TileIndex)?.Id, score, 1);
    }
}
