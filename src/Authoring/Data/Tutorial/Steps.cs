using System.Globalization;

namespace Spirefold.Authoring;

/// <summary>The steps that a lesson is written in. What a step shows lasts until its counterpart, or to the end of the lesson.</summary>
internal static class Steps
{
    private const string Finger = "HintFinger";
    private const string TileArrow = "HintTileArrow";
    private const string Glow = "HintGlow";
    private const string DragGesture = "HintDrag";
    private const string TapGesture = "HintTap";

    public static ProtoAction WaitUntilIdle => Step("WaitForIdle");

    public static ProtoAction WaitForTouch => Step("WaitForAnyTouch");

    public static ProtoAction HideTitle => Step("HideBlackTitleScreen");

    public static ProtoAction Letterbox => Step("ShowLetterbox");

    public static ProtoAction NoLetterbox => Step("HideLetterbox");

    public static ProtoAction Hush => Step("HideToast");

    public static ProtoAction HideArrow => Step("HideArrow");

    public static ProtoAction StopTraffic => Step("SuspendTraffic");

    public static ProtoAction StartTraffic => Step("ResumeTraffic");

    public static ProtoAction ShowBattlePass => Step("ShowBattlePassIntro");

    public static ProtoAction AskForCityName => Step("ShowSetCityName");

    public static ProtoAction ExplainFives => Step("ShowMerge5Hint");

    public static ProtoAction ReportEndOfLessons => Step("UAFTUEComplete");

    /// <summary>The advisor says a text, and goes on talking while the lesson does.</summary>
    public static ProtoAction Say(string text, string advisor = "advisor_trade") => Step("ShowToast", text, advisor, "", "false");

    /// <summary>The advisor says a text and waits for the player to have read it.</summary>
    public static ProtoAction Tell(string text, string advisor = "advisor_trade") => Step("ShowToast", text, advisor, "", "true");

    public static ProtoAction LookAt(string place, float seconds = 1) => Step("FocusOnTile", place, Number(seconds));

    public static ProtoAction Wait(float seconds) => Step("WaitForDurationSeconds", Number(seconds));

    public static ProtoAction Unlock(ProtoFeature feature) => Step("UnlockFeature", feature.ToString());

    public static ProtoAction PointAt(string element) => Step("ShowArrow", Finger, element);

    /// <summary>Nothing but this element answers, until the player has tapped it.</summary>
    public static ProtoAction TapOn(string element) => Step("LimitInteraction", element);

    public static ProtoAction WaitForScreen(string controller) => Step("WaitForState", controller);

    public static ProtoAction Merge(string from, string onto) => Step("WaitForTileMerge", DragGesture, from, onto, "true");

    /// <summary>Points at the first building of the storage, which is the one stored last.</summary>
    public static ProtoAction Place(string building, params ReadOnlySpan<string> places) =>
        Step("PlaceFromStorage", [building, Finger, "BuildButton", "StorageCell", DragGesture, DragGesture, TileArrow, Glow, .. places]);

    public static ProtoAction BuildRoads(string start, string end, params ReadOnlySpan<string> places) =>
        Step("BuildRoads", [Finger, TileArrow, Glow, "RoadButton", "RoadAccept", DragGesture, TapGesture, start, end, .. places]);

    public static ProtoAction CallAnimal(string critter, string place) => Step("SpawnCritter", critter, place);

    public static ProtoAction WaitForAnimal(string critter) => Step("WaitForCritterTapped", critter);

    public static ProtoAction WaitForPoints(string currency) => Step("WaitForEP", currency);

    public static ProtoAction Milestone(string name) => Step("StatTrackMilestone", name, "1");

    private static ProtoAction Step(string type, params string[] arguments) => new() { actionType = type, args = arguments };

    private static string Number(float value) => value.ToString(CultureInfo.InvariantCulture);
}
