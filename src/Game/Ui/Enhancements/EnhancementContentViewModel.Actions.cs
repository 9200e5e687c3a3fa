namespace Spirefold;

// What the player can do for a project: complete it, or buy its last points.
public sealed partial class EnhancementContentViewModel
{
    private const float LeastShareOfScore = 0.05f;

    private static readonly TextName NotEnoughCoins = new(Dialogs, "NotEnoughCoinFlyoff");

    /// <summary>Null until somebody asks for it, since a search goes over the whole city.</summary>
    private int? scoreOfBestMerge;

    public bool CanRushProject => project is not null && !MeetsEPRequirements && GrantHelper.IsFeatureUnlocked(Blob, ProtoFeature.RushProject);

    /// <summary>Five at most are bought at once.</summary>
    public int RushPoints => schedule.CurrentChoice(Blob) is { } choice ? RushProject.CalculatePoints(Blob, schedule!, choice) : 0;

    public int RushCost => RushProject.CalculateGoldCost(RushPoints);

    private static int Coins => Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId).GetAmount();

    /// <summary>Nothing but city score is missing, and a single merge brings a good part of that.</summary>
    public bool CanMergeForScore =>
        LacksOnlyScore && !isPreviewing && ScoreOfBestMerge >= LeastShareOfScore * (CityScoreMax - CityScoreCurrent);

    /// <summary>0 where it wouldn't help.</summary>
    public int ScoreOfBestMerge => LacksOnlyScore ? scoreOfBestMerge ??= MergeOutlook.FindBestForScore().Gain : 0;

    private bool LacksOnlyScore => project is not null && MeetsEPRequirements && !MeetsCityScoreRequirements;

    /// <summary>Takes up the building whose merge raises the city's score most: those that it could merge with light up.</summary>
    public void ShowBestMerge()
    {
        if (MergeOutlook.FindBestForScore() is { Gain: > 0, Tile: var tile })
        {
            CloseDialog();
            MergeController.ShowPartners(tile);
        }
    }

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

    private static void Track(string counter, string kingdom, string phylum, ProtoProject of, int value) =>
        StatManager.TrackCount(counter, kingdom, phylum, of.ProjectScheduleId, of.id, ModelRoot.Instance.CityScoreText, value);

    /// <summary>Coins that are earned meanwhile wait, however the commit ends. It is dated after those that were banked for it.</summary>
    private static async Task<bool> Commit(Func<DateTimeOffset, Transaction> transaction)
    {
        var game = ModelRoot.Instance;
        game.CitySim.CollectAccumulatedGold();
        game.GameboardModel.PauseGoldAccumulation();
        try
        {
            return (await game.TransactionProcessor.CommitAsync(transaction(game.TimeContext.UtcNow))).ResultType == CommitResultType.Success;
        }
        finally
        {
            game.GameboardModel.UnpauseGoldAccumulation();
        }
    }

    private async Task CompleteProject(ProtoProject completed)
    {
        if (!await Commit(now => new CompleteProject(ProjectScheduleId, completed.id, now)))
        {
            return;
        }

        Track("hud_click", "project", "complete", completed, 1);
        if (dialog != null)
        {
            dialog.CloseDialog();
            ProjectCompleteDialogController.Show(completed);
        }
    }

    private async Task RushPointsOf(ProtoProject rushed)
    {
        if (await Commit(now => new RushProject(ProjectScheduleId, rushed.id, now)))
        {
            RushVfx?.Play();
            Track("project", "point", "rush", rushed, CityScoreMax);
        }
    }
}
