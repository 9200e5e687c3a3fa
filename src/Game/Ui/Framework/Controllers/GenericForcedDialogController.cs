using Spirefold.Engine;

namespace Spirefold;

/// <summary>A message with one button. The callback runs as soon as that is clicked, or Escape pressed.</summary>
public sealed class GenericForcedDialogController : DialogController
{
    private static readonly RecordName<ProtoPrefab> GenericForcedDialog = new("GenericForcedDialog");

    private const float SecondsToLook = 6;

    private static readonly PerHost<double> LooksUntil = new(static () => 0);

    private readonly Action? callback;

    private GenericForcedDialogController(Action? callback) => this.callback = callback;

    /// <summary>The player has just been shown something, or has made something new.</summary>
    public static bool IsPlayerLooking => Clock.Game < LooksUntil.Value;

    public override ToDoList.Priority Priority => ToDoList.Priority.MID;

    public override bool ComesByItself => true;

    public override RecordName<ProtoPrefab> ID => GenericForcedDialog;

    public string? TitleKey { get; private init; }

    public string? DescKey { get; private init; }

    public string? ButtonKey { get; private init; }

    public string? Icon { get; private init; }

    public static void Show(Action? onButtonPressed, string? title, string? desc, string? button = null, string? icon = null) =>
        ToDoList.Add(new GenericForcedDialogController(onButtonPressed) { TitleKey = title, DescKey = desc, ButtonKey = button, Icon = icon });

    /// <summary>So long no card lies over what there is to see.</summary>
    public static void LetLook(float seconds) => LooksUntil.Value = Math.Max(LooksUntil.Value, Clock.Game + seconds);

    /// <summary>What the player has achieved himself comes first.</summary>
    public override ToDoList.State CheckState() =>
        IsPlayerLooking || ToDoList.HasController<ProjectCompleteDialogController>() ? ToDoList.State.PENDING : ToDoList.State.READY;

    public override bool OnBackButton()
    {
        var isClosing = IsClosing;
        var isTaken = base.OnBackButton();
        if (!isClosing && callback is not null)
        {
            LetLook(SecondsToLook);
            callback();
        }

        return isTaken;
    }

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<CityScoreThresholdViewModel>(go, viewModel => viewModel.Initialize(this));
    }
}
