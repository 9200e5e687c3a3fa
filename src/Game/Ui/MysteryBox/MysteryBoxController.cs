using System.Globalization;
using System.Numerics;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Offers to open a mystery box before its time, and opens boxes.</summary>
public sealed class MysteryBoxController : DialogController
{
    private const float CloseLook = 0.15f;

    private static readonly RecordName<ProtoPrefab> MysteryBoxDialog = new("MysteryBoxDialog");
    private static readonly TimeSpan GlideTime = TimeSpan.FromSeconds(1.5);
    private static readonly TimeSpan Suspense = TimeSpan.FromSeconds(0.5);

    // Boxes that are being opened, by tile: a second tap does nothing.
    private static readonly PerHost<HashSet<int>> Opening = new(static () => []);

    private readonly TileCoordinates tileCoordinates;

    private MysteryBoxController(TileCoordinates tileCoordinates) => this.tileCoordinates = tileCoordinates;

    public override ToDoList.Priority Priority => ToDoList.Priority.INSPECT;

    public override RecordName<ProtoPrefab> ID => MysteryBoxDialog;

    private static ModelRoot Game => ModelRoot.Instance;

    private TileData? Tile => Game.GameboardModel.Get(tileCoordinates);

    private TimeSpan TimeLeft => MysteryBoxTimerDataController.CalculateTimeLeft(Game, Tile);

    public static void Show(TileCoordinates tileCoordinates) => ToDoList.Add(new MysteryBoxController(tileCoordinates));

    public static void Open(MysteryBoxOpen transaction, TimeSpan timeLeft, bool paidThrough) =>
        OpenAsync(transaction, timeLeft, paidThrough).LogExceptions();

    public override void Exit()
    {
        Track("close", Tile?.Id, null, TimeLeft);
        base.Exit();
    }

    /// <summary>Pays for the time that is left, and opens the box.</summary>
    public void Rush()
    {
        var payment = new MysteryBoxPay(Game.TimeContext.UtcNow, Game.GameboardModel.CityId.Value, tileCoordinates.index, Tile?.Id);
        OnBackButton();
        PayAsync(payment, TimeLeft).LogExceptions();
    }

    internal static void Track(string what, string? boxId, string? contentId, TimeSpan timeLeft)
    {
        var score = BattlePassTaskHelper.CalculateCityScore(Game.ProtoDB, Game.LocalPlayerInfo.Blob).ToString(CultureInfo.InvariantCulture);
        StatManager.TrackCount("game_action", "mystery_box", what, boxId, contentId, score, (int)Math.Round(timeLeft.TotalMinutes));
    }

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<MysteryBoxViewModel>(go, viewModel => viewModel.Initialize(null, [this, tileCoordinates]));
        Track("view", Tile?.Id, null, TimeLeft);
    }

    private static async Task PayAsync(MysteryBoxPay payment, TimeSpan timeLeft)
    {
        if (!await Commit(payment))
        {
            Log<MysteryBoxController>.Error("Failed to pay through mystery box");
            return;
        }

        await OpenAsync(new MysteryBoxOpen(Game.TimeContext.UtcNow, payment.CityId, payment.TileIndex, payment.BuildingId), timeLeft, paidThrough: true);
    }

    private static async Task OpenAsync(MysteryBoxOpen transaction, TimeSpan timeLeft, bool paidThrough)
    {
        var (camera, board, coord) = (Game.GameboardCameraSystem, Game.GameboardModel, new TileCoordinates(transaction.TileIndex));
        if (!Opening.Value.Add(coord.index))
        {
            return;
        }

        var seconds = (float)GlideTime.TotalSeconds;
        try
        {
            camera.LookAtMe(new Vector2(coord.x + 0.5f, coord.y + 0.5f), seconds);
            camera.SetExtraZoom(CloseLook, seconds, freeze: false);
            await TaskUtil.Delay(GlideTime + Suspense);
            (board.GetBuilding?.Invoke(coord) as BuildingMysteryBoxViewModel)?.TriggerOnDestroy();
            transaction.Timestamp = Game.TimeContext.UtcNow;
            if (!await OpenAndPayOut(transaction))
            {
                Log<MysteryBoxController>.Error("Failed to open mystery box");
                return;
            }

            Track(paidThrough ? "skip" : "open", transaction.BuildingId, board.Get(coord)?.Id, timeLeft);
            await TaskUtil.Delay(GlideTime);
            ShowFinds(transaction);
        }
        finally
        {
            Opening.Value.Remove(coord.index);
            camera.SetExtraZoom(0, seconds, freeze: false);
        }
    }

    /// <summary>Whatever is no money: that has been seen to arrive.</summary>
    private static void ShowFinds(MysteryBoxOpen box)
    {
        var finds = box.Granted.Where(static g => g.GrantType != ProtoGrantResult.Type.Currency).ToList();
        if (finds.Count > 0)
        {
            ToDoList.Add(new GrantResultController(finds, GameHelper.NameOf(ProtoBuilding.Find(Game.ProtoDB, box.BuildingId)?.Name), lootPackIcon: null));
        }
    }

    /// <summary>Money that was in the box is seen to arrive.</summary>
    private static async Task<bool> OpenAndPayOut(MysteryBoxOpen transaction)
    {
        var (board, wallet) = (Game.GameboardModel, Game.LocalPlayerInfo.Blob.Wallet);
        string[] money = [PlayerBlob.CurrencyCoinId, PlayerBlob.CurrencyCashId];
        board.FreezeWallet();
        var found = new Dictionary<string, int>();
        try
        {
            var before = Array.ConvertAll(money, id => wallet.GetCurrency(id).GetAmount());
            var isOpen = await Commit(transaction);
            foreach (var (i, id) in money.Index())
            {
                if (isOpen && wallet.GetCurrency(id).GetAmount() - before[i] is > 0 and var amount)
                {
                    found[id] = amount;
                }
            }

            return isOpen;
        }
        finally
        {
            if (found.Count > 0)
            {
                CollectGenericController.Show(found);
            }
            else
            {
                board.ThawWallet();
            }
        }
    }

    private static async Task<bool> Commit(Transaction transaction) =>
        (await Game.TransactionProcessor.CommitAsync(transaction)).TransactionResult is { ResultType: TransactionResultType.Success };
}
