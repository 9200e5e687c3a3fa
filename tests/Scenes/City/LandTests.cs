/*
 * Buys land by tapping the pins over its signs, in a whole game without a window. The constructor
 * begins a game and centres the camera on the sign that is next in line, so that its pin can be
 * tapped. The tests then set the city score by hand, step the host so that dialogs and pins can
 * follow, and read the outcome from the unlocked parcels and the signs. The helpers lead from a
 * tile to its sign, from there to the pin, and from the pin to its text.
 */
using System.Numerics;
using Spirefold.Engine;
using TransactionSystem.Hooks;

namespace Spirefold.Scenes;

/// <summary>Takes new land with the mouse, in the whole game.</summary>
public sealed class LandTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public LandTests()
    {
        PlayedGame.Begin(() => host.Step());
        Game.FeatureMonitoringSystem.Features.Add(ProtoFeature.CityScore);
        var sign = FindSign();
        Game.GameboardCameraSystem.SetCameraFocus(new Vector2(sign.x, sign.y));
        host.StepSeconds(1);
    }

    private static ModelRoot Game => ModelRoot.Instance;

    private static LandSubdivisionSystem Land => Game.LandSubdivisionSystem;

    private static CityData City => Game.GameboardModel.City.Value!;

    public void Dispose() => host.Dispose();

    [Fact]
    public void ASignAsksForItsScoreAndThenSellsTheLand()
    {
        var sign = FindSign();
        var parcel = Land.GetSubdivision(sign)!;
        Assert.Contains(parcel.UnlockAmount.ToString(), WordsOver(sign));

        // What comes later is no concern yet.
        var later = Land.ActiveSigns.Select(static i => new TileCoordinates(i)).Where(t => t != sign).ToArray();
        Assert.NotEmpty(later);
        Assert.All(later, static t => Assert.False(PinOver(t)!.Content!.Active));
        // The score is still too low, so this tap must not unlock the parcel.
        host.Player.Tap(PinOver(sign)!.Content!);
        host.StepSeconds(1);
        Assert.DoesNotContain(parcel.id, City.UnlockedSubdivisions);

        ReachScore(parcel.UnlockAmount);
        host.StepSeconds(1);
        // Reaching the score brings up a dialog of its own. It has to be closed before the pin is
        // tapped.
        Assert.IsType<GenericForcedDialogController>(ToDoList.Controller);
        host.Player.Strike(Key.Escape);
        host.StepSeconds(1);
        host.Player.Tap(PinOver(sign)!.Content!);
        host.StepSeconds(0.5);
        Assert.Contains(parcel.id, City.UnlockedSubdivisions);
        Assert.Null(PinOver(sign));
        // Once the land is sold, another sign is the closest one and must have a pin.
        Assert.NotNull(PinOver(FindSign()));

        // The land is turned over, and the sign goes with it.
        host.StepSeconds(10);
        Assert.All(parcel.Tiles!, static t => Assert.Null(SignAt(t.ToTileCoordinates())));
    }

    /// <summary>A lesson lets him go there first, and doesn't keep him from it when it has begun.</summary>
    [Fact]
    public void WhoIsLedToLandCanTakeItInALesson()
    {
        var sign = FindSign();
        ReachScore(Land.GetSubdivision(sign)!.UnlockAmount);
        host.StepSeconds(1);
        // The other lessons are removed, so that none of them can start instead of the one below.
        // The array is needed because the data shrinks during the loop.
        foreach (var other in Game.ProtoDB.EnumerateDataByType<ProtoFTUE>().ToArray())
        {
            ((ProtoDatabase)Game.ProtoDB).Data.Remove(other.id);
        }

        Game.FeatureMonitoringSystem.Features.Add(ProtoFeature.Storage);
        Game.FTUESystem.Running = true;
        host.Player.Strike(Key.Escape);
        host.StepSeconds(1);
        var lesson = new ProtoFTUE
        {
            id = "lesson",
            startState = ProtoFTUE.kStartState_Any,
            actions = [new() { actionType = nameof(LimitInteraction), args = ["BuildButton"] }],
        };
        FTUEController.Show(lesson);
        host.StepSeconds(3);
        // After three seconds the lesson still holds back; after seven it must be there.
        Assert.Null(ToDoList.OuterController);
        host.StepSeconds(4);
        Assert.Same(lesson, Assert.IsType<FTUEController>(ToDoList.OuterController).Data);
        host.Player.Tap(PinOver(sign)!.Content!);
        host.StepSeconds(1);
        Assert.True(Land.IsUnlocked(sign));
        // Buying the land doesn't end the lesson.
        Assert.NotNull(ToDoList.OuterController);
    }

    [Fact]
    public void TheViewGoesToSpecialLandThatOpens()
    {
        var parcel = Game.ProtoDB.EnumerateDataByType<ProtoSubdivision>().First(static p => p.LandType == SubdivisionType.Premium);
        SubdivisionPurchaseDialogController.Show(parcel);
        host.StepSeconds(1);
        var before = Game.GameboardCameraSystem.FocusPoint.Value;
        Assert.IsType<SubdivisionPurchaseDialogController>(ToDoList.Controller).UnlockSubdivision();
        host.StepSeconds(2);
        // The average of the tiles is the parcel's middle, with X and Z as the two axes of the
        // ground.
        var middle = new Vector2((float)parcel.Tiles!.Average(static t => t.X), (float)parcel.Tiles!.Average(static t => t.Z));
        var after = Game.GameboardCameraSystem.FocusPoint.Value;
        // The view must end less than 8 tiles from the middle and nearer than it began. From 30
        // tiles away the limit is 8, from 5 tiles away it is 5.
        Assert.True(Vector2.Distance(after, middle) < Math.Min(8, Vector2.Distance(before, middle)), $"{before} {after} {middle}");
    }

    [Fact]
    public void TheBorderOfTheLandStaysThere()
    {
        BuildAllController.Show();
        host.StepSeconds(1);
        var city = Game.GameboardModel.CityDimensions;
        // Both bounds belong to the city, hence the added one: -10 to 10 are 21 columns.
        var own = (from x in Enumerable.Range(city.MinX, city.MaxX - city.MinX + 1)
                   from z in Enumerable.Range(city.MinZ, city.MaxZ - city.MinZ + 1)
                   where Land.IsUnlocked(new TileCoordinates(x, z))
                   select new Vector2(x, z)).ToArray();
        var lines = Engine.Scenes.FindComponents<LandBorder>().Single().Transform.Children;
        Assert.NotEmpty(lines);
        // Every piece of the border must lie within 1.5 tiles of some unlocked tile, so none may
        // stray to distant land.
        Assert.All(lines, line => Assert.Contains(own, t => Vector2.Distance(t, new(line.Position.X, line.Position.Z)) < 1.5f));
    }

    [Fact]
    public void ARefusedSaleLeavesTheSign()
    {
        var sign = FindSign();
        ReachScore(Land.GetSubdivision(sign)!.UnlockAmount);
        host.StepSeconds(1);
        // Puts away what the reached score brought up, so the tap goes to the pin.
        host.Player.Strike(Key.Escape);
        host.StepSeconds(1);
        var refusal = new Refusal { IsOn = true };
        Game.TransactionProcessor.RegisterProcessHook(refusal);
        host.Player.Tap(PinOver(sign)!.Content!);
        host.StepSeconds(1);
        Assert.False(Land.IsUnlocked(sign));
        // The sign stays in its unlocked state, which lets the same pin be tapped again once the
        // hook gives way.
        Assert.Equal(SubdivisionSign.SignState.Unlocked, SignAt(sign)!.State);

        refusal.IsOn = false;
        host.Player.Tap(PinOver(sign)!.Content!);
        host.StepSeconds(1);
        Assert.True(Land.IsUnlocked(sign));
    }

    /// <summary>
    /// Throws unless exactly one active sign is the closest, so each test that calls it also checks
    /// that.
    /// </summary>
    private static TileCoordinates FindSign() => new(Land.ActiveSigns.Single(Land.IsClosestUnlock));

    private static SubdivisionSign? SignAt(TileCoordinates coord) => Game.GameboardModel.GetEmptyBuilding!(coord)?.SceneObject.Get<SubdivisionSign>();

    /// <summary>
    /// Null when there is no sign or no pin over it; more than one pin throws.
    /// </summary>
    private static GuitarPick? PinOver(TileCoordinates sign) => SignAt(sign) is { } there ? GuitarPick.Find(there.SceneObject).SingleOrDefault() : null;

    /// <summary>
    /// Joins the labels without separators, so look for a part of the text and not for the whole.
    /// </summary>
    private static string WordsOver(TileCoordinates sign) => string.Concat(PinOver(sign)!.SceneObject.GetAllBelow<Label>().Select(static l => l.Text));

    /// <summary>
    /// Sets the watched value directly; no building has to be placed for it.
    /// </summary>
    private static void ReachScore(int score) => Game.CityScoreMonitoringSystem.CityScore.Value = score;

    private sealed class Refusal : ITransactionProcessorHook
    {
        public bool IsOn { get; set; }

        /// <summary>
        /// Throws before a task exists, and for land purchases alone. Other transactions pass even
        /// while it is on.
        /// </summary>
        public Task PreProcessTransactionAsync(OperationContext context, Transaction transaction) =>
            IsOn && transaction is UnlockLandSubdivision ? throw new InvalidOperationException("Not today.") : Task.CompletedTask;

        public Task PostProcessTransactionAsync(OperationContext context, Transaction transaction, TransactionResult result) => Task.CompletedTask;

        public Task PostHandleServerResultAsync(OperationContext context, Transaction transaction, TransactionResult serverResult) => Task.CompletedTask;
    }
}
