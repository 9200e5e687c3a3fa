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

    /// <summary>A message has just shown the player something.</summary>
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

    public override bool OnBackButton()
    {
        var isClosing = IsClosing;
        var isTaken = base.OnBackButton();
        if (!isClosing && callback is not null)
        {
            LooksUntil.Value = Clock.Game + SecondsToLook;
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
