using System.Collections;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Runs one lesson, step by step, above all other screens. From its first step nothing is saved: after a crash it begins anew from what was
/// before it. However it ends, all that its steps have changed is put back, and what the player has done is saved.
/// </summary>
public sealed partial class FTUEController : GameController
{
    /// <summary>A player without this flag knows the lessons, and passes them over.</summary>
    private const string LearnerFlag = "ftue";

    /// <summary>
    /// In seconds. A step that waits while the player may do anything else gives way then: what is played meanwhile must be saved.
    /// </summary>
    private const float LongestFreeWait = 180;

    /// <summary>In seconds. So long may a step keep the player from everything but what it shows.</summary>
    public const float LongestHold = 20;

    private readonly UndoList undoActions = new();
    private ProtoActionController? currentAction;
    private Routine? routine;
    private bool suspended;
    private bool pendingComplete;
    private bool aborted;
    private bool skip;
    private bool restart;
    private bool hasEnded;
    private bool holdsSaves;
    private GameController? stage;
    private SpeechSubject? subject;

    private FTUEController(ProtoFTUE data) => Data = data;

    /// <summary>What takes input; null for everything, nothing for an empty list.</summary>
    public IReadOnlyList<Transform>? enabledUI;

    /// <summary>Whether an object may get a kind of event; null when all may.</summary>
    public Func<Type, SceneObject, bool>? filterInput;

    /// <summary>Hears of every event that an object is about to get, before that is decided.</summary>
    public Action<Type, SceneObject>? watchInput;

    public override string Name => "FTUE";

    public override ToDoList.Priority Priority => ToDoList.Priority.MID;

    /// <summary>Where anything can be touched, so can the settings, and land that calls the player.</summary>
    public override IEnumerable<Transform>? EnabledUI => enabledUI is { Count: > 0 } parts
        ? parts.Concat(SubdivisionSign.ReadyPins).Concat(FindSettings() is { } settings ? [settings] : [])
        : enabledUI;

    public ProtoFTUE Data { get; }

    /// <summary>The player has opened a screen to which the lesson doesn't lead. What it says and points at isn't shown until he is back.</summary>
    public bool IsAside { get; private set; }

    /// <summary>The player has turned away from what he could tap. Nothing is said of it until he sees it again.</summary>
    public bool IsSilent => currentAction is WaitForCritterTapped && subject is { IsLeft: true };

    /// <summary>Whether hands and arrows would lie over something else: another screen, or a question that is to be answered first.</summary>
    public static bool ArePointersHidden => ToDoList.OuterController is FTUEController { IsAside: true } or DialogController;

    /// <summary>The advisor says something, or is about to.</summary>
    public static bool IsAnySpeaking => ToDoList.OuterController is FTUEController { currentAction: ShowToast }
        || (AdvisorToast.IsSpeaking && ToDoList.OuterController is not FTUEController { IsSilent: true });

    /// <summary>It waits for its moment, and the player knows nothing of it yet.</summary>
    public bool IsWaiting => currentAction is WaitForCalm;

    /// <summary>The step that runs; null between two of them.</summary>
    public ProtoAction? CurrentStep => currentAction?.Data;

    private static ClientTransactionProcessor Processor => ModelRoot.Instance.TransactionProcessor;

    private static PlayerBlob Player => LocalPlayerInfo.Instance.Blob;

    private Transform? settingsButton;

    private bool IsSkipping => skip || FTUESystem.IsFTUEDisabled;

    public static void Show(ProtoFTUE ftue) => ToDoList.Add(ToDoList.OuterInstance, new FTUEController(ftue));

    /// <summary>While the player holds something, watches a hero at work, or is led to something new, it waits.</summary>
    public override ToDoList.State CheckState() =>
        FTUESystem.Instance.CheckCriteriaAndBucket(Data) ? ToDoList.State.ABORT
        : Input.Touches.Length > 0 || CitizenViewModel.IsAnyWatched || GenericForcedDialogController.IsPlayerLooking ? ToDoList.State.PENDING
        : ToDoList.State.READY;

    public override void Enter()
    {
        stage = ToDoList.Controller;
        var lessons = FTUESystem.Instance;
        lessons.OnFTUEStopped += Exit;
        lessons.OnFTUESkipped += Skip;
        lessons.OnFTUEReset += Reset;
        Player.CompletedFTUEs.CollectionModified += OnCompletedFTUEsChanged;
        InputSystem.Instance.Refused += OnRefused;
        GameboardInputSystem.Instance.OnRefused += OnTileRefused;
        routine = GameComponent.Instance.StartRoutine(Run());
    }

    public override void Suspend() => suspended = true;

    public override void Resume() => suspended = false;

    public override void Exit()
    {
        if (hasEnded)
        {
            return;
        }

        hasEnded = true;
        routine?.Stop();
        if (currentAction is { } action)
        {
            Try(action, static a => a.Skip());
            FinishCurrent();
        }

        UndoEverything();
        if (holdsSaves)
        {
            Processor.ResumeAsync(ResumeType.SaveChanges).LogIfAnyErrors(Log<FTUEController>.Instance, "Saving what a lesson has changed");
        }

        Processor.SynchronizeAsync().LogIfAnyErrors(Log<FTUEController>.Instance, "Synchronizing after a lesson");
        var lessons = FTUESystem.Instance;
        if (restart)
        {
            lessons.TryStart(Data);
        }

        lessons.OnFTUEStopped -= Exit;
        lessons.OnFTUESkipped -= Skip;
        lessons.OnFTUEReset -= Reset;
        Player.CompletedFTUEs.CollectionModified -= OnCompletedFTUEsChanged;
        InputSystem.Instance.Refused -= OnRefused;
        GameboardInputSystem.Instance.OnRefused -= OnTileRefused;
        base.Exit();
    }

    /// <summary>A player who can touch a screen leaves that, and not the game. Others may only have lost the thread: they are asked the second time.</summary>
    public override bool OnBackButton()
    {
        if (ToDoList.Controller is { } screen && (enabledUI is null || screen.EnabledUI?.Any(part => InputGate.LiesIn(part.SceneObject, enabledUI)) == true))
        {
            return false;
        }

        if (!Remind())
        {
            ExitGameController.Show();
        }

        return true;
    }

    public override bool FilterInput(Type type, SceneObject go)
    {
        watchInput?.Invoke(type, go);
        return filterInput?.Invoke(type, go) ?? true;
    }

    /// <summary>Nothing else takes input.</summary>
    public void AllowOnly(params IEnumerable<Transform?> parts) => enabledUI = [.. parts.OfType<Transform>()];

    /// <summary>Passes over the rest. The lesson counts as done.</summary>
    public void Skip() => skip = true;

    /// <summary>Until the advisor says something else.</summary>
    /// <param name="id">Something in the city that the player should see; null for nothing there.</param>
    public void SpeaksOf(string? id) => subject = string.IsNullOrEmpty(id) ? null : new SpeechSubject(id);

    /// <summary>Files what puts back the effect of a step. It is given what to call when that is done, or null.</summary>
    public void RegisterUndo(Type type, Action<Action?> undoAction) => undoActions.Register(type, undoAction);

    /// <summary>Puts back the latest effect of a kind of step.</summary>
    public void Undo(Type type, Action? callback = null) => undoActions.Undo(type, callback);

    private Transform? FindSettings() => settingsButton = settingsButton is { IsDestroyed: false } known ? known : GameHelper.FindObjectByName("MenuCorner")?.Transform;

    // Where the lesson decides what can be touched, it goes along with the player, but into no dialog: that darkens what it speaks of.
    private void FollowPlayer()
    {
        stage = enabledUI is null ? stage : ToDoList.Controller;
        IsAside = ToDoList.Busy && (ToDoList.Controller != stage || stage is DialogController);
    }

    private void Reset(string id)
    {
        if (id == Data.id)
        {
            skip = restart = true;
        }
    }

    private void OnCompletedFTUEsChanged(object? sender, EventArgs change)
    {
        var completed = Player.CompletedFTUEs;
        aborted |= completed.Contains(Data.id) || (!string.IsNullOrEmpty(Data.spawnsFrom) && !completed.Contains(Data.spawnsFrom));
    }

    private void HoldSaves()
    {
        if (holdsSaves)
        {
            return;
        }

        // Nobody loses what the city has earned before by leaving a lesson.
        ModelRoot.Instance.CitySim.CollectAccumulatedGold();
        Processor.SuspendAsync().LogIfAnyErrors(Log<FTUEController>.Instance, "Suspending the saved game");
        holdsSaves = true;
    }

    private void UndoEverything() =>
        undoActions.UndoEverything(e => Log<FTUEController>.Error(e, "A step of {0} could not be undone.", Data.id));
}
