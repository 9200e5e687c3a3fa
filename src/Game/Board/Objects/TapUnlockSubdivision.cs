/*
 * Follows the city score from StartForGameboard to LeaveGameboard and keeps the sign in step with
 * it. CheckState works out isReady, which the score handler hands to the sign and HandleTap needs
 * to start an unlock. The unlock ends in OnUnlockEnded, which puts the sign up again if the land
 * is still locked.
 */
using System.Globalization;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Unlocks the parcel of a sign when it is tapped, as soon as the city's score is high enough.</summary>
public sealed class TapUnlockSubdivision : Component, IBuildingAction
{
    private bool isReady;
    private Observable<int>? watchedScore;

    [Authored] public SubdivisionSign? Sign { get; set; }

    private static ModelRoot Game => ModelRoot.Instance;

    private static LandSubdivisionSystem Land => LandSubdivisionSystem.Instance;

    private TileCoordinates Coord => Transform.ToTileCoordinates();

    public void StartForGameboard()
    {
        StopWatching();
        watchedScore = Game.CityScoreMonitoringSystem.CityScore;
        watchedScore.Changed += OnCityScoreChanged;
        ShowTruth();
    }

    public void LeaveGameboard()
    {
        StopWatching();
        isReady = false;
        Sign?.Leave();
    }

    public bool HandleTap(TileCoordinates coord)
    {
        CheckState();
        var score = BattlePassTaskHelper.CalculateCityScore(Game.ProtoDB, Game.LocalPlayerInfo.Blob).ToString(CultureInfo.InvariantCulture);
        StatManager.TrackCount("game_action", "expansion", Land.GetSubdivisionId(Coord), isReady ? "unlock" : "click", null, score, 1);
        if (!isReady)
        {
            return false;
        }

        isReady = false;
        // Comes before the request, so that a refusal, however soon it reaches OnUnlockEnded, has
        // the last word on the sign.
        Sign?.Purchase();
        CameraMoves.Show(Land.GetSubdivision(coord)!);
        Land.TryUnlockSubdivision(coord, OnUnlockEnded);
        return true;
    }

    protected override void OnDestroy() => StopWatching();

    private void StopWatching()
    {
        if (watchedScore is not null)
        {
            watchedScore.Changed -= OnCityScoreChanged;
            watchedScore = null;
        }
    }

    private void OnCityScoreChanged(object? sender, EventArgs? change)
    {
        // A sign on land that was just taken stands there until the land is turned over.
        if (!Land.IsUnlocked(Coord))
        {
            CheckState();
            Sign?.UpdateState(isReady);
        }
    }

    // A refused sale leaves the sign where it was.
    private void OnUnlockEnded()
    {
        // watchedScore is null once the sign has left the board, so a late answer doesn't put it
        // up again.
        if (watchedScore is not null && !Land.IsUnlocked(Coord))
        {
            ShowTruth();
        }
    }

    /// <summary>
    /// Restarts the sign because UpdateState would leave one in Purchase as it is while isReady is
    /// true.
    /// </summary>
    private void ShowTruth()
    {
        CheckState();
        Sign?.StartForGameboard(isReady);
    }

    /// <summary>
    /// Reaching the amount is enough: with an UnlockAmount of 500, a score of 499 fails and 500
    /// passes.
    /// </summary>
    private void CheckState() => isReady = !Game.GameboardModel.Visiting
        && Land.GetSubdivision(Coord) is { } parcel
        && Game.CityScoreMonitoringSystem.CityScore.Value >= parcel.UnlockAmount
        && !Land.IsUnlocked(Coord);
}
