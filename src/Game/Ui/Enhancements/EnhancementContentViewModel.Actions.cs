namespace Spirefold;

// What the player can do for a project: complete it, or buy its last points.
public sealed partial class EnhancementContentViewModel
{
    private static readonly TextName NotEnoughCoins = new(Dialogs, "NotEnoughCoinFlyoff");

    private ScoreStep? step;
    private int number;
    private ScoreStep? later;

    public bool CanRushProject => project is not null && !MeetsEPRequirements && GrantHelper.IsFeatureUnlocked(Blob, ProtoFeature.RushProject);

    /// <summary>Five at most are bought at once.</summary>
    public int RushPoints => schedule.CurrentChoice(Blob) is { } choice ? RushProject.CalculatePoints(Blob, schedule!, choice) : 0;

    public int RushCost => RushProject.CalculateGoldCost(RushPoints);

    /// <summary>What to do now, when nothing but city score is missing.</summary>
    public StepKind Step => isPreviewing ? StepKind.None : step?.Kind ?? StepKind.None;

    public string StepNames => step?.Names(1) ?? "";

    public int StepGain => step?.Gain ?? 0;

    public long StepPrice => step?.Price ?? 0;

    /// <summary>So many steps bring all that is missing; 0 while the player hasn't the coins for that.</summary>
    public int StepNumber => number;

    public bool HasMoreSteps => number > 1 && !isPreviewing;

    /// <summary>What to save for, where nothing that can be done at once is enough.</summary>
    public StepKind Later => later?.Kind ?? StepKind.None;

    public string LaterNames => later?.Names(1) ?? "";

    public int LaterGain => later?.Gain ?? 0;

    /// <summary>That are missing.</summary>
    public long LaterCoins => Math.Max(0, (later?.Price ?? 0) - Coins);

    /// <summary>In words.</summary>
    public string LaterWait => GameHelper.LocalizedDuration(ScoreOutlook.GetWaitFor(later?.Price ?? 0), 2);

    /// <summary>City score is missing, and nothing is known that would bring it.</summary>
    public bool CanAskForScore => !MeetsCityScoreRequirements && later is null && step is null or { Kind: StepKind.Ask };

    private static int Coins => GameboardModel.Instance.GetWalletCurrency(PlayerBlob.CurrencyCoinId).GetAmount();

    /// <summary>After what it leads to the page comes back, with the next step or the project to complete.</summary>
    public void TakeStep() => EnhancementDialogController.LeaveFor(step!.Go, step.Kind is StepKind.Merge or StepKind.Build or StepKind.Crate ? schedule : null);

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
        var shown = (Step, StepNames, StepPrice, StepNumber, LaterNames, LaterGain);
        LookForSteps();
        if (shown != (Step, StepNames, StepPrice, StepNumber, LaterNames, LaterGain))
        {
            NotifyAllPropertiesChanged();
        }
    }

    private void LookForSteps() =>
        (step, number, later) = project is not null && MeetsEPRequirements && !MeetsCityScoreRequirements ? ScoreOutlook.Newest.FindSteps(CityScoreMax - CityScoreCurrent) : default;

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
