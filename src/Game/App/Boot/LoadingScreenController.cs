using Quarn.Core.Util;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// What players see until they can play: how far the start has come, or what went wrong and what they can do about it.
/// Every part may be missing from the template.
/// </summary>
public sealed class LoadingScreenController : Component
{
    private const float BarSpeed = 6;

    private float stageStart;
    private float stageEnd;
    private float target;

    /// <summary>A button of the error screen was pressed.</summary>
    public event EventHandler<ButtonClickedEventArgs>? ButtonClicked;

    public event Action? TryLoadingAnywayClicked;

    public event Action? TryDownloadingAFixClicked;

    public event Action? TryAgainClicked;

    /// <summary>What the error screen says.</summary>
    [Authored] public Label? TechnicalDifficulties { get; set; }

    [Authored] public Button? TryLoadingAnywayButton { get; set; }

    [Authored] public Label? TryLoadingAnywayText { get; set; }

    [Authored] public Button? TryDownloadingAFixButton { get; set; }

    [Authored] public Label? TryDownloadingAFixText { get; set; }

    [Authored] public Button? TryAgainButton { get; set; }

    [Authored] public Label? TryAgainText { get; set; }

    /// <summary>Ends the program. A window that fills the display has no other way out.</summary>
    [Authored] public Button? LeaveButton { get; set; }

    /// <summary>Around label and bar.</summary>
    [Authored] public SceneObject? ProgressPanel { get; set; }

    [Authored] public Label? ProgressLabel { get; set; }

    [Authored] public Slider? ProgressBar { get; set; }

    [Authored] public SceneObject? BlackBackground { get; set; }

    [Authored] public SceneObject? ErrorContent { get; set; }

    [Authored] public SceneObject? LetterBox { get; set; }

    /// <summary>What comes now fills the bar up to there, so that it never goes back.</summary>
    public void BeginStage(float end) => (stageStart, stageEnd, target) = (stageEnd, end, stageEnd);

    /// <param name="text">What is being done.</param>
    /// <param name="progress">0..1, within the stage.</param>
    /// <param name="replacements">Names and values in turn.</param>
    public void UpdateProgress(TextName text, float progress, params object?[] replacements)
    {
        Write(ProgressLabel, GameHelper.T2(text, replacements));
        target = Math.Max(target, stageStart + ((stageEnd - stageStart) * Math.Clamp(progress, 0, 1)));
    }

    public void HandleException(Exception? exception)
    {
        switch (exception)
        {
            case OfflineException:
                ShowOffline();
                break;
            case OutOfStorageException:
                ShowOutOfStorage();
                break;
            case UnauthorizedAccessException:
                ShowUnauthorizedAccess();
                break;
            case DataFolderInUseException:
                ShowTryAgain(StartupTexts.OpenAlready);
                break;
            default:
                ShowTechnicalDifficultiesElements(show: true, useFailedAgainMessage: false, exception);
                break;
        }
    }

    public void ShowOffline() => ShowTryAgain(StartupTexts.Offline);

    public void ShowOutOfStorage() => ShowTryAgain(StartupTexts.OutOfStorage);

    public void ShowUnauthorizedAccess() => ShowTryAgain(StartupTexts.UnauthorizedAccess);

    /// <summary>Says what went wrong, with the one button that begins anew.</summary>
    public void ShowTryAgain(TextName message)
    {
        ShowError(GameHelper.T(message));
        SetShown(TryAgainButton, true);
    }

    /// <summary>Shows what the exception says, if there is one, with the buttons for a content that can't be read.</summary>
    public void ShowTechnicalDifficultiesElements(bool show, bool useFailedAgainMessage, Exception? exception)
    {
        ShowError(exception?.Message ?? GameHelper.T(useFailedAgainMessage ? StartupTexts.TechnicalDifficulties2 : StartupTexts.TechnicalDifficulties));
        SetShown(TechnicalDifficulties, show);
        SetShown(TryLoadingAnywayButton, show);
        SetShown(TryDownloadingAFixButton, show);
    }

    /// <summary>The saved game can't be read: the player decides. The task ends with the button that was pressed.</summary>
    public Task<ButtonType> ShowCorruptProgressMessageAsync()
    {
        var answer = new TaskCompletionSource<ButtonType>();
        ButtonClicked += Take;
        ShowError(GameHelper.T(StartupTexts.CorruptProgress));
        SetShown(TryAgainButton, true);
        SetShown(TryLoadingAnywayButton, true);
        return answer.Task;

        void Take(object? sender, ButtonClickedEventArgs args)
        {
            ButtonClicked -= Take;
            SetShown(TechnicalDifficulties, false);
            SetShown(TryAgainButton, false);
            SetShown(TryLoadingAnywayButton, false);
            SetShown(ErrorContent, false);
            SetShown(ProgressPanel, true);
            answer.SetResult(args.ButtonType);
        }
    }

    /// <summary>Says what takes so long, without any error.</summary>
    public void ShowTechnicalDifficultiesMessage(bool show, TextName message)
    {
        if (show)
        {
            UpdateProgress(message, 0);
        }
    }

    /// <summary>From now on the city is drawn behind the screen, so that nothing is drawn for the first time when the screen goes.</summary>
    public void DrawWhatIsBehind() => SceneObject.GetAllBelow<Camera>().ForEach(static c => c.IsCovering = false);

    public void DisableBlackBackground() => SetShown(BlackBackground, false);

    protected override void OnAwake()
    {
        Write(ProgressLabel, "");
        Write(TechnicalDifficulties, GameHelper.T(StartupTexts.TechnicalDifficulties));
        SetShown(TechnicalDifficulties, false);
        Prepare(TryLoadingAnywayButton, TryLoadingAnywayText, StartupTexts.TryLoadingAnyway, ButtonType.TryLoadingAnyway, () => TryLoadingAnywayClicked);
        Prepare(TryDownloadingAFixButton, TryDownloadingAFixText, StartupTexts.TryDownloadingAFix, ButtonType.TryDownloadingAFix, () => TryDownloadingAFixClicked);
        Prepare(TryAgainButton, TryAgainText, StartupTexts.TryAgain, ButtonType.TryAgain, () => TryAgainClicked);
        if (LeaveButton != null)
        {
            Write(LeaveButton.SceneObject.GetBelow<Label>(includeInactive: true), GameHelper.T(StartupTexts.Leave));
            LeaveButton.Clicked.Raised += static () => Host.Current?.Quit();
        }

        SetShown(ErrorContent, false);
        SetShown(BlackBackground, false);
        SetShown(LetterBox, false);
    }

    protected override void OnUpdate()
    {
        if (ProgressBar != null)
        {
            ProgressBar.Value += (target - ProgressBar.Value) * Math.Min(1, BarSpeed * Clock.UnscaledDelta);
        }
    }

    private static void Write(Label? label, string text)
    {
        if (label != null)
        {
            label.Text = text;
        }
    }

    private static void SetShown(Component? part, bool isShown) => SetShown(part == null ? null : part.SceneObject, isShown);

    private static void SetShown(SceneObject? part, bool isShown)
    {
        if (part != null)
        {
            part.Active = isShown;
        }
    }

    private void ShowError(string message)
    {
        SetShown(ErrorContent, true);
        SetShown(ProgressPanel, false);
        SetShown(BlackBackground, true);
        Write(TechnicalDifficulties, message);
        SetShown(TechnicalDifficulties, true);
    }

    private void Prepare(Button? button, Label? label, TextName text, ButtonType type, Func<Action?> getOwnEvent)
    {
        Write(label, GameHelper.T(text));
        SetShown(button, false);
        if (button != null)
        {
            button.Clicked.Raised += () =>
            {
                getOwnEvent()?.Invoke();
                ButtonClicked?.Invoke(this, new ButtonClickedEventArgs(type));
            };
        }
    }
}
