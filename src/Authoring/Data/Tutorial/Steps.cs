using System.Globalization;

namespace Spirefold.Authoring;

/// <summary>The steps that a lesson is written in. What a step shows lasts until its counterpart, or to the end of the lesson.</summary>
internal static class Steps
{
    private const string Finger = "HintFinger";
    private const string TileArrow = "HintTileArrow";
    private const string Glow = "HintGlow";
    private const string DragGesture = "HintDrag";
    private const string MergeGesture = "HintMerge";
    private const string DragOutGesture = "HintDragOut";
    private const string TapGesture = "HintTap";

    /// <summary>Whoever plays on without doing what a step waits for has learnt it another way.</summary>
    private const float Patience = 60;

    /// <summary>Long enough to read what is said and to follow the hand.</summary>
    private const float Courtesy = 12;

    public static ProtoAction WaitUntilIdle => Step<WaitForIdle>();

    public static ProtoAction Hush => Step<HideToast>();

    public static ProtoAction PointNoMore => Step<HideArrow>();

    /// <summary>The player only looks.</summary>
    public static ProtoAction BeginFilm => Step<ShowLetterbox>();

    public static ProtoAction EndFilm => Step<HideLetterbox>();

    public static ProtoAction HoldInput => Step<DisableInput>();

    public static ProtoAction FreeInput => Step<EnableInput>();

    /// <summary>There is always one with coins to be seen.</summary>
    public static ProtoAction CallForCars => Step<CallCars>();

    public static ProtoAction CallNoMore => Step<LeaveCars>();

    public static ProtoAction AskForCityName => Step<ShowSetCityName>();

    public static ProtoAction ExplainFives => Step<ShowMerge5Hint>();

    public static ProtoAction ReportEndOfLessons => Step<UAFTUEComplete>();

    /// <summary>The advisor says a text, and goes on talking while the lesson does.</summary>
    /// <param name="text">Its name.</param>
    /// <param name="about">An animal or a building that the player should see meanwhile.</param>
    public static ProtoAction Say(string text, string about = "") => Step<ShowToast>(text, "advisor_trade", "", "false", about);

    public static ProtoAction LookAt(string place, float seconds = 1) => Step<FocusOnTile>(place, Number(seconds));

    /// <summary>The player's own zoom comes back with the end of the lesson.</summary>
    public static ProtoAction ZoomTo(float zoom, float seconds = 1.5f) => Step<SetCameraZoom>(Number(zoom), Number(seconds), Number(seconds));

    /// <summary>
    /// The player can pull the city away, and it springs back: to the building in his hand, when there is one. That stays below what is said.
    /// </summary>
    public static ProtoAction KeepInView(string place, float zoom, float seconds = 1) =>
        Step<SetCameraRubberBand>(place, "0", Number(zoom), Number(seconds), "0", "-0.1");

    /// <summary>Before a window that opens by itself: the player has had the time to look at what he did last.</summary>
    public static ProtoAction WaitForCalm(float seconds) => Step<WaitForCalm>(Number(seconds));

    public static ProtoAction Wait(float seconds) => Step<WaitForDurationSeconds>(Number(seconds));

    public static ProtoAction Unlock(ProtoFeature feature) => Step<UnlockFeature>(feature.ToString());

    public static ProtoAction PointAt(string element) => Step<ShowArrow>(Finger, element);

    /// <summary>Nothing but this element answers, until the player has tapped it or it has waited long enough.</summary>
    public static ProtoAction TapOn(string element) => Step<LimitInteraction>(element);

    /// <summary>For later lessons: the player is in the midst of something, and may go on with it.</summary>
    public static ProtoAction OfferTapOn(string element) => Step<WaitForTap>(element, Number(Courtesy));

    /// <summary>Waits until something is there to be seen.</summary>
    public static ProtoAction WaitToSee(string element, float seconds = Patience) => Step<WaitForLocator>(element, Number(seconds));

    /// <summary>The player places it where he likes.</summary>
    public static ProtoAction WaitUntilItStands(string building) => Step<WaitForBuilding>(building, Number(Patience));

    /// <summary>When it isn't there the player has come this far by himself, and needs no more of the lesson.</summary>
    public static ProtoAction GoOnWith(string element) => Step<TestLocatorOrSkip>(element);

    public static ProtoAction Merge(string from, string onto) => Step<WaitForTileMerge>(MergeGesture, from, onto, "true");

    /// <summary>Points at the first building of the storage, which is the one stored last.</summary>
    public static ProtoAction Place(string building, params ReadOnlySpan<string> places) =>
        Step<PlaceFromStorage>([building, Finger, "BuildButton", "StorageCell_01", DragOutGesture, DragGesture, TileArrow, Glow, .. places]);

    public static ProtoAction DrawRoads(string start, string end, params ReadOnlySpan<string> places) =>
        Step<BuildRoads>([Finger, TileArrow, Glow, "RoadButton", "RoadAccept", DragGesture, TapGesture, start, end, .. places]);

    /// <summary>Points at the card of an advisor, and then at the button on his page.</summary>
    public static ProtoAction PayForProject(string schedule, string card) => Step<PayForProject>(Finger, schedule, card, "CompleteProject");

    /// <summary>Who has better things to do is let go.</summary>
    public static ProtoAction OfferScreen<T>()
        where T : GameController => Step<WaitForState>(typeof(T).Name, Number(FTUEController.LongestHold));

    /// <summary>For a while only he can be touched, and he has something to offer.</summary>
    public static ProtoAction FollowHero(string hero) =>
        Step<StartFocusOnHero>(hero, "1", "0.15", TapGesture, Heroes.ActionOf(hero, 1), Heroes.ActionOf(hero, 2));

    /// <summary>Who has sent him to work already needs no more of the lesson.</summary>
    public static ProtoAction BeforeFirstWork(string hero) => Step<TestHeroOrSkip>(hero);

    public static ProtoAction LeaveHero => Step<StopFocusOnHero>();

    public static ProtoAction CallAnimal(string critter, string place) => Step<SpawnCritter>(critter, place);

    public static ProtoAction WaitForAnimal(string critter) => Step<WaitForCritterTapped>(critter);

    public static ProtoAction Milestone(string name) => Step<StatTrackMilestone>(name, "1");

    private static ProtoAction Step<T>(params string[] arguments)
        where T : ProtoActionController => new() { actionType = typeof(T).Name, args = arguments };

    private static string Number(float value) => value.ToString(CultureInfo.InvariantCulture);
}
