namespace Spirefold;

// What the player can do for a project: complete it, or buy its last points.
public sealed partial class EnhancementContentViewModel
{
    private static readonly TextName NotEnoughCoins = new(Dialogs, "NotEnoughCoinFlyoff");

    private ScoreAdvice advice;

    public bool CanRushProject => project is not null && !MeetsEPRequirements && GrantHelper.IsFeatureUnlocked(Blob, ProtoFeature.RushProject);

    /// <summary>Five at most are bought at once.</summary>
    public int RushPoints => schedule.CurrentChoice(Blob) is { } choice ? RushProject.CalculatePoints(Blob, schedule!, choice) : 0;

    public int RushCost => RushProject.CalculateGoldCost(RushPoints);

    /// <summary>What to do now, when nothing but city score is missing.</summary>
    public StepKind Step => isPreviewing || !MeetsEPRequirements ? StepKind.None : advice.Now?.Kind ?? StepKind.None;

    public string StepNames => advice.Now?.Names() ?? "";

    public int StepGain => advice.Now?.Gain ?? 0;

    public long StepPrice => advice.Now?.Price ?? 0;

    /// <summary>That step and others bring all that is missing, for coins that are there.</summary>
    public bool HasMoreSteps => advice.Steps > 1 && Step != StepKind.None;

    /// <summary>What to save for, where nothing that can be paid helps.</summary>
    public StepKind Later => MeetsEPRequirements ? advice.Later?.Kind ?? StepKind.None : StepKind.None;

    public string LaterNames => advice.Later?.Names() ?? "";

    public int LaterGain => advice.Later?.Gain ?? 0;

    /// <summary>That are missing.</summary>
    public long LaterCoins => Math.Max(0, (advice.Later?.Price ?? 0) - Coins);

    public int MissingScore => CityScoreMax - CityScoreCurrent;

    /// <summary>In words.</summary>
    public string LaterWait => GameHelper.LocalizedDuration(ScoreOutlook.GetWaitFor(advice.Later?.Price ?? 0), 1);

    /// <summary>What the player does now, or saves for, isn't all.</summary>
    public bool NeedsMore => !isPreviewing && !MeetsCityScoreRequirements && advice.Steps == 0 && (advice.Later ?? advice.Now)?.Gain < MissingScore;

    /// <summary>City score is missing, and nothing is known that would bring it.</summary>
    public bool CanAskForScore => !MeetsCityScoreRequirements && (!MeetsEPRequirements || advice is { Later: null, Now: null or { Kind: StepKind.Ask } });

    private static int Coins => GameboardModel.Instance.GetWalletCurrency(PlayerBlob.CurrencyCoinId).GetAmount();

    /// <summary>After what it leads to the page comes back, with the next step or the project to complete.</summary>
    public void TakeStep() => EnhancementDialogController.LeaveFor(advice.Now!.Go, advice.Now.Kind is StepKind.Merge or StepKind.Build or StepKind.Crate or StepKind.House ? schedule : null);

    public void TryCompleteProject()
    {
        if (MeetsAllRequirements)
        {
            CompleteProject(project!).LogExceptions();
        }
    }

    public void TryRushProject()
    {
        if (RushPoints <= 0)
        {
            return;
        }

        if (RushCost > Coins)
        {
            TempDisabledBuyButtonPressed();
            OutOfCoinDialogController.Show(RushCost - Coins, null);
            return;
        }

        RushPointsOf(project!).LogExceptions();
    }

    /// <summary>Says why nothing happens.</summary>
    public void TempDisabledBuyButtonPressed()
    {
        if (CantAffordFlyOffTransform is { Parent: { } place } anchor && GameHelper.AddChild(place.SceneObject, CantAffordFlyOffPrefab) is { } flyOff)
        {
            flyOff.Transform.Position = anchor.Position;
            flyOff.GetBelow<FlyoffTextSimple>()?.Initialize(NotEnoughCoins.Key, 0);
        }
    }

    // Coins come in while the player reads, and a merge has another price when the city has grown.
    private void LookAgain()
    {
        var shown = Words();
        LookForSteps();
        if (shown != Words())
        {
            NotifyAllPropertiesChanged();
        }

        (StepKind, string, long, bool, string, long) Words() => (Step, StepNames, StepPrice, HasMoreSteps, LaterNames, LaterCoins);
    }

    private void LookForSteps() =>
        advice = project is not null && !MeetsCityScoreRequirements ? ScoreOutlook.Newest.FindAdvice(MissingScore) : default;

    private static void Track(string counter, string kingdom, string phylum, ProtoProject of, int value) =>
        StatManager.TrackCount(counter, kingdom, phylum, of.ProjectScheduleId, of.id, ModelRoot.Instance.CityScoreText, value);

    private async Task CompleteProject(ProtoProject completed)
    {
        using var receipt = new Receipt(ProjectScheduleId);
        var commit = await GameboardModel.Instance.BankThenCommitAsync(now => new CompleteProject(ProjectScheduleId, completed.id, now));
        if (commit.ResultType != CommitResultType.Success)
        {
            return;
        }

        Track("hud_click", "project", "complete", completed, 1);
        if (dialog != null)
        {
            dialog.CloseDialog();
            ProjectCompleteDialogController.Show(completed, receipt.Amounts);
        }
    }

    private async Task RushPointsOf(ProtoProject rushed)
    {
        var commit = await GameboardModel.Instance.BankThenCommitAsync(now => new RushProject(ProjectScheduleId, rushed.id, now));
        if (commit.ResultType == CommitResultType.Success)
        {
            RushVfx?.Play();
            Track("project", "point", "rush", rushed, CityScoreMax);
        }
    }
}
