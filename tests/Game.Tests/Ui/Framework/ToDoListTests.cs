using Quarn.Game.CrashReporting;
using Spirefold.Engine;

namespace Game.Tests.Ui.Framework;

public sealed class ToDoListTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly List<string> calls = [];

    public ToDoListTests()
    {
        new SceneObject("boot").Add<GameComponent>();
        var root = new ModelRoot();
        root.OuterToDoList = new ToDoList(new CrashReporterNoOp());
        root.InnerToDoList = new ToDoList(new CrashReporterNoOp());
        root.InputDisablerSystem = new InputDisablerSystem();
        root.BackButtonStack = new BackButtonStack(root.InputDisablerSystem);
        ModelRoot.InstanceOrNull = root;
    }

    public void Dispose()
    {
        ModelRoot.InstanceOrNull = null;
        host.Dispose();
    }

    [Fact]
    public void HigherOnesSuspendLowerOnesAndEqualOnesWaitTheirTurn()
    {
        var low = Add("low", ToDoList.Priority.MID);
        Assert.Empty(calls);
        ToDoList.Instance.Enable();

        var same = Add("same", ToDoList.Priority.MID);
        var high = Add("high", ToDoList.Priority.HIGH);
        Assert.Equal(high, ToDoList.Controller);
        Assert.Equal(high, ModelRoot.Instance.BackButtonStack.InnerToDoListHandler);
        high.Exit();
        low.Exit();
        same.Exit();

        Assert.Equal("low Enter, low Suspend, high Enter, low Resume, high Cleanup, same Enter, low Cleanup, same Cleanup", string.Join(", ", calls));
        Assert.Null(ToDoList.Controller);
        Assert.Null(ModelRoot.Instance.BackButtonStack.InnerToDoListHandler);
    }

    [Fact]
    public void ThoseNotReadyLetOthersPassAndComeWhenTheyAre()
    {
        ToDoList.Instance.Enable();
        var late = Add("late", ToDoList.Priority.HIGH, ToDoList.State.PENDING);
        Add("gone", ToDoList.Priority.MID, ToDoList.State.ABORT);
        var first = Add("first", ToDoList.Priority.MID);
        Assert.Equal(first, ToDoList.Controller);

        late.State = ToDoList.State.READY;
        host.Step(2);

        Assert.Equal(late, ToDoList.Controller);
        Assert.True(ToDoList.HasController<Screen>(s => s == first));
        Assert.Equal("gone Cleanup, first Enter, first Suspend, late Enter", string.Join(", ", calls));
    }

    [Theory]
    [InlineData("CheckState")]
    [InlineData("Enter")]
    [InlineData("Suspend")]
    [InlineData("Resume")]
    [InlineData("Cleanup")]
    public void WhoeverFailsIsDroppedOnceAndTheListGoesOn(string step)
    {
        ToDoList.Instance.Enable();
        var bottom = Add("bottom", ToDoList.Priority.LOW);
        var faulty = Add("faulty", ToDoList.Priority.MID, fails: step);
        var over = Add("over", ToDoList.Priority.HIGH);
        over.Exit();
        faulty.Exit();
        host.Step(3);
        Assert.Single(calls, "faulty Cleanup");
        Assert.Equal(bottom, ToDoList.Controller);

        // An end that comes twice takes nothing from the others.
        over.Exit();
        Assert.Single(calls, "over Cleanup");
        var next = Add("next", ToDoList.Priority.HIGH);
        Assert.Equal(next, ToDoList.Controller);
    }

    [Fact]
    public void ATouchThatANewScreenEndsEndsWholeWhateverItsListenersDo()
    {
        ToDoList.Instance.Enable();
        var input = ModelRoot.Instance.InputSystem;
        var board = new SceneObject("board").Add<Listener>();
        input.CatchAllObject = board.SceneObject;
        input.AnyClick += static _ => throw new InvalidOperationException();
        Add("faulty", ToDoList.Priority.LOW, fails: "FilterInput");
        input.CreateTouch(0, default);
        Assert.Equal("begin-drag begin-hold down", board.Take());

        Add("next", ToDoList.Priority.MID);
        Assert.Equal("click up end-hold end-drag", board.Take());
        var last = Add("last", ToDoList.Priority.HIGH);
        Assert.Equal(last, ToDoList.Controller);
    }

    [Fact]
    public void ACardThatWasClosedIsGoneThoughWhatFollowsFails()
    {
        ToDoList.Instance.Enable();
        BuiltInAssets.Add(Card.Path, new SceneObject("card"));
        var card = new Card();
        ToDoList.Add(card);
        Assert.Throws<InvalidOperationException>(() => card.Close(static () => throw new InvalidOperationException()));
        Assert.Null(ToDoList.Controller);
    }

    [Fact]
    public void ADevelopersMenuOpensOnceWhereThereIsOne()
    {
        ToDoList.OuterInstance.Enable();
        DebugMenu.OnDebugButtonClick();
        Assert.Null(ToDoList.OuterController);

        DebugMenu.Instance = new DebugMenu();
        for (var times = 0; times < 2; times++)
        {
            DebugMenu.OnDebugButtonClick();
            DebugMenu.OnDebugButtonClick();
            Assert.True(DebugMenu.IsOpen);
            ToDoList.OuterController!.Exit();
            Assert.Equal((null, false), (ToDoList.OuterController, DebugMenu.IsOpen));
        }
    }

    private Screen Add(string name, ToDoList.Priority priority, ToDoList.State state = ToDoList.State.READY, string? fails = null)
    {
        var screen = new Screen(name, priority, calls, fails) { State = state };
        ToDoList.Add(screen);
        return screen;
    }

    private sealed class Screen(string name, ToDoList.Priority priority, List<string> calls, string? fails) : GameController
    {
        public override string Name => name;

        public override ToDoList.Priority Priority => priority;

        public override IEnumerable<Transform>? EnabledUI => null;

        public ToDoList.State State { get; set; }

        public override ToDoList.State CheckState() => fails == nameof(CheckState) ? throw new InvalidOperationException() : State;

        public override bool FilterInput(Type type, SceneObject go) => fails == nameof(FilterInput) ? throw new InvalidOperationException() : true;

        public override void Enter() => Note(nameof(Enter));

        public override void Suspend() => Note(nameof(Suspend));

        public override void Resume() => Note(nameof(Resume));

        public override void Cleanup() => Note(nameof(Cleanup));

        private void Note(string step)
        {
            calls.Add($"{name} {step}");
            if (step == fails)
            {
                throw new InvalidOperationException($"{name} can't {step}.");
            }
        }
    }

    private sealed class Card : ModalController
    {
        public const string Path = "Card";

        public override ToDoList.Priority Priority => ToDoList.Priority.MID;

        public override RecordName<ProtoPrefab> ID { get; } = new(Path);

        protected override SceneObject? Root => null;

        protected override string? PrefabPath => Path;
    }
}
