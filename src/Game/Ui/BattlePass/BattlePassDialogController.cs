using Plugins.Game.GrantHelpers;
using Spirefold.Engine;
using ResultType = Spirefold.StoreEntryPurchaseResult.ResultType;

namespace Spirefold;

/// <summary>The season: its rewards and tasks, and everything that a player does with them.</summary>
public sealed class BattlePassDialogController : DialogController
{
    private static readonly RecordName<ProtoPrefab> BattlePassDialog = new("BattlePassDialog");
    private static readonly RecordName<ProtoPrefab> PurchaseTooltip = new("BattlePassTierRewardTooltip");
    private static readonly RecordName<ProtoPrefab> RewardTooltip = new("StorePanelEntryPreviewTooltip");
    private static readonly RecordName<ProtoBuilding> Stadium = new("BuildingStadiumSoccer_1");

    private BattlePassDialogViewModel? viewModel;
    private IDisposable? brightBar;
    private bool showsTasks;

    // The stadium that a reward has let grow.
    private ProtoBuilding? grown;

    private BattlePassDialogController()
    {
    }

    public override ToDoList.Priority Priority => ToDoList.Priority.LOW;

    /// <summary>It ranks lowest, so that whatever it opens comes on top. The player has opened it himself.</summary>
    public override bool IsUndisturbed => true;

    public override RecordName<ProtoPrefab> ID => BattlePassDialog;

    private static ModelRoot Game => ModelRoot.Instance;

    private static PlayerBlob Blob => LocalPlayerInfo.Instance.Blob;

    private static DateTimeOffset Now => Game.TimeContext.UtcNow;

    private static ProtoBattlePassSeason? Season => BattlePassSeasonHelper.FindPlayerActiveSeason(Game.ProtoDB, Now, Blob);

    /// <summary>Opens over the bare city only, and while the player has a season.</summary>
    /// <param name="showsTasks">Those of the season, which are on another page than its rewards and the tasks of the day.</param>
    /// <returns>Whether it did.</returns>
    public static bool Show(bool showsTasks = false)
    {
        if (ToDoList.Controller is not null || Season is null)
        {
            return false;
        }

        ToDoList.Add(new BattlePassDialogController { showsTasks = showsTasks });
        return true;
    }

    public void Close()
    {
        if (!IsClosing)
        {
            base.Close();
            SeasonStats.Track(viewModel?.TabState == BattlePassDialogViewModel.BattlePassDialogTabState.Tasks ? "task_tab" : "reward_tab", "close");
        }
    }

    /// <param name="from">What is paid out flies from there to its counter.</param>
    public void CollectTierReward(string tierId, bool isPremium, SceneObject? from = null) => CollectAndShow(tierId, isPremium, from).LogExceptions();

    /// <returns>What it brought; null when it was refused.</returns>
    public async Task<IReadOnlyList<ProtoGrantResult>?> CollectTierRewardAsync(string tierId, bool isPremium)
    {
        var commit = await Game.GameboardModel.BankThenCommitAsync(now => new CollectBattlePassTierReward(tierId, isPremium, now));
        var tier = Game.ProtoDB.GetDataByTypeAndId<ProtoBattlePassTier>(tierId);
        SeasonStats.Track("rerward", "collect", SeasonStats.ClassOf(isPremium), IdOf(isPremium ? tier?.PremiumGrant : tier?.FreeGrant));
        return commit.TransactionResult is CollectBattlePassTierRewardResult { ResultType: TransactionResultType.Success } result ? result.Results ?? [] : null;
    }

    /// <returns>Whether it was finished, and is taken now.</returns>
    public Task<bool> CollectTaskAsync(string taskId) => TakeTaskAsync(taskId);

    /// <summary>The same without the dialog.</summary>
    internal static async Task<bool> TakeTaskAsync(string taskId)
    {
        if (GameboardModel.Instance.Visiting)
        {
            return false;
        }

        var (free, premium) = FindReady();
        var commit = await Game.GameboardModel.BankThenCommitAsync(now => new CollectBattlePassTask(taskId, now));
        var (nowFree, nowPremium) = FindReady();
        TrackReady(nowFree.Skip(free.Count), isPremium: false);
        TrackReady(nowPremium.Skip(premium.Count), isPremium: true);
        SeasonStats.Track("task", "collect", SeasonStats.ClassOf(Game.ProtoDB.GetDataByTypeAndId<ProtoBattlePassTask>(taskId)), taskId.ToLowerInvariant());
        return commit.TransactionResult?.ResultType == TransactionResultType.Success;
    }

    public void PurchasePremium() => PurchasePremiumAsync().LogExceptions();

    public async Task PurchasePremiumAsync()
    {
        var points = SeasonStats.Points;
        SeasonStats.Track("premium", "purchase", value: points);
        var purchase = await StoreEntryHelper.PurchaseAsync(SeasonPass.Entry);
        if (purchase.Result is ResultType.Success or ResultType.Cancelled)
        {
            SeasonStats.Track("premium", purchase.Result == ResultType.Success ? "success" : "cancel", value: points);
        }
    }

    /// <summary>The way to the player's points won't be shown again.</summary>
    public void MarkProgressSeen()
    {
        if (SeasonStats.Points != Blob.BattlePassSeasonData.LastSeenProgress.Value)
        {
            MarkBattlePassProgressSeenAsync().LogExceptions();
        }
    }

    public Task MarkBattlePassProgressSeenAsync() => Game.TransactionProcessor.CommitAsync(new MarkBattlePassProgressSeen(Now));

    public Task RefreshDailyTasksAsync() => SeasonDay.BeginAsync();

    public void ShowIntroDialog(bool isFromFtue) => BattlePassIntroController.Show(isFromFtue);

    public void ShowUpsellDialog()
    {
        SeasonStats.Track("premium_info", "click");
        BattlePassUpsellController.Show();
    }

    /// <summary>Says over a reward of the second row how to get it.</summary>
    public void ShowPurchaseTooltip(ViewModelBase parent, Transform tooltipContainer) =>
        ShowTooltip<BattlePassTierRewardTooltipViewModel>(PurchaseTooltip, parent, this, tooltipContainer);

    /// <summary>Says what a reward is.</summary>
    public void ShowRewardInfoTooltip(ViewModelBase parent, GrantPreviewDirect? grantPreviewDirect, Transform tooltipContainer) =>
        ShowTooltip<StorePanelEntryPreviewTooltipViewModel>(RewardTooltip, parent, grantPreviewDirect, tooltipContainer.Position);

    public override void Cleanup()
    {
        base.Cleanup();
        if (brightBar is not null)
        {
            brightBar.Dispose();
            brightBar = null;
            WholeHud.GiveBack(WholeHud.BottomParts);
        }

        if (grown is not null)
        {
            GrownBuilding.Show(grown, null);
        }
    }

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        if (Season is not { } season)
        {
            Exit();
            return;
        }

        brightBar = UIContext.Instance.KeepTopBarBright();
        WholeHud.Take(WholeHud.BottomParts);
        InitializeOrExit<BattlePassDialogViewModel>(go, found =>
        {
            viewModel = found;
            var tiers = BattlePassSeasonHelper.FindTiersForSeason(Game.ProtoDB, season);
            found.Initialize(null, [this, season, tiers, Blob.BattlePassSeasonData, Blob.Wallet.GetCurrency(PlayerBlob.CurrencyBPPointId)]);
            if (showsTasks)
            {
                found.ShowTasksTab();
            }
        });
    }

    private static (List<ProtoGrantEntry?> Free, List<ProtoGrantEntry?> Premium) FindReady()
    {
        BattlePassSeasonHelper.TryGetCollectableTierRewards(Game.ProtoDB, Now, Blob, out var free, out var premium);
        return (free, premium);
    }

    private static void TrackReady(IEnumerable<ProtoGrantEntry?> rewards, bool isPremium)
    {
        foreach (var reward in rewards)
        {
            SeasonStats.Track("reward", "ready", SeasonStats.ClassOf(isPremium), IdOf(reward));
        }
    }

    private static string? IdOf(ProtoGrantEntry? grant) => grant?.Id?.ToLowerInvariant();

    // The counters stand still until the coins have flown there.
    private async Task CollectAndShow(string tierId, bool isPremium, SceneObject? from)
    {
        var board = Game.GameboardModel;
        board.FreezeWallet();
        try
        {
            if (await CollectTierRewardAsync(tierId, isPremium) is not { } granted)
            {
                viewModel?.Rewards?.Refill();
                return;
            }

            var amounts = GrantHelper.SumCurrencies(granted);
            if (amounts.Count > 0)
            {
                new DooberWorker(amounts, hasLimits: false).Run(_ => from, 0, 0, 0, null);
            }
        }
        finally
        {
            board.ThawWallet();
        }

        ShowStadium(tierId, isPremium);
    }

    /// <summary>A stadium that has seen more is looked at, or offered out of the storage, as soon as nothing else waits to be taken.</summary>
    private void ShowStadium(string tierId, bool isPremium)
    {
        var database = Game.ProtoDB;
        var tier = database.GetDataByTypeAndId<ProtoBattlePassTier>(tierId);
        if ((isPremium ? tier?.PremiumGrant : tier?.FreeGrant) is { GrantType: ProtoGrantItemType.BuildingXp, Id: { } id }
            && database.GetDataByTypeAndId<ProtoBuilding>(id) is { } building
            && building.GetBase(database).id == Stadium)
        {
            grown = building;
            if (viewModel is { IsAnyTierRewardCollectable: false, IsAnyTaskCollectable: false })
            {
                Close();
            }
        }
    }

    private void ShowTooltip<T>(string id, ViewModelBase parent, params object?[] models)
        where T : ViewModelBase
    {
        if (viewModel is { } dialog && Tooltip.Show<T>(id, parent, () => AllowInput(dialog.Transform), models) is { } tooltip)
        {
            AllowInput(dialog.Transform, tooltip.Transform);
        }
    }
}
