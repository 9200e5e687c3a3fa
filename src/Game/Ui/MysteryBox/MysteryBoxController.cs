using System.Globalization;
using System.Numerics;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Offers to open a mystery box before its time, and opens boxes.</summary>
public sealed class MysteryBoxController : DialogController
{
    private static readonly RecordName<ProtoPrefab> MysteryBoxDialog = new("MysteryBoxDialog");
    private static readonly TimeSpan GlideTime = TimeSpan.FromSeconds(1.5);
    private static readonly TimeSpan Suspense = TimeSpan.FromSeconds(0.5);

    // Boxes that are being opened, by tile: a second tap does nothing.
    private static readonly PerHost<HashSet<int>> Opening = new(static () => []);

    private readonly TileCoordinates tileCoordinates;

    private MysteryBoxController(TileCoordinates tileCoordinates) => this.tileCoordinates = tileCoordinates;

    public override ToDoList.Priority Priority => ToDoList.Priority.INSPECT;

    public override RecordName<ProtoPrefab> ID => MysteryBoxDialog;

    protected override bool GivesWay => true;

    private static ModelRoot Game => ModelRoot.Instance;

    private TileData? Tile => Game.GameboardModel.Get(tileCoordinates);

    private TimeSpan TimeLeft => MysteryBoxTimerDataController.CalculateTimeLeft(Game, Tile);

    public static void Show(TileCoordinates tileCoordinates) => ToDoList.Add(new MysteryBoxController(tileCoordinates));

    public static void Open(TileCoordinates coord, TimeSpan timeLeft, bool paidThrough) => OpenAsync(coord, timeLeft, paidThrough).LogExceptions();

    public override void Exit()
    {
        Track("close", Tile?.Id, null, TimeLeft);
        base.Exit();
    }

    /// <summary>Pays for the time that is left, and opens the box.</summary>
    public void Rush()
    {
        OnBackButton();
        PayAsync(tileCoordinates, TimeLeft).LogExceptions();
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

    private static async Task PayAsync(TileCoordinates coord, TimeSpan timeLeft)
    {
        var board = Game.GameboardModel;
        var commit = await board.BankThenCommitAsync(now => new MysteryBoxPay(now, board.CityId.Value, coord.index, board.Get(coord)?.Id));
        if (commit.ResultType != CommitResultType.Success)
        {
            Log<MysteryBoxController>.Error("Failed to pay through mystery box");
            return;
        }

        await OpenAsync(coord, timeLeft, paidThrough: true);
    }

    private static async Task OpenAsync(TileCoordinates coord, TimeSpan timeLeft, bool paidThrough)
    {
        var (camera, board) = (Game.GameboardCameraSystem, Game.GameboardModel);
        var (cityId, boxId) = (board.CityId.Value, board.Get(coord)?.Id);
        if (!Opening.Value.Add(coord.index))
        {
            return;
        }

        // A second tap would open the building that lies under the sign.
        using var deaf = InputDisablerSystem.GetHandle();
        var seconds = (float)GlideTime.TotalSeconds;
        try
        {
            CameraMoves.ShowOne(new Vector3(coord.x + 0.5f, 0, coord.y + 0.5f), seconds);
            await TaskUtil.Delay(GlideTime + Suspense);
            (board.GetBuilding?.Invoke(coord) as BuildingMysteryBoxViewModel)?.TriggerOnDestroy();
            if (await OpenAndPayOut(now => new MysteryBoxOpen(now, cityId, coord.index, boxId)) is not { } granted)
            {
                Log<MysteryBoxController>.Error("Failed to open mystery box");
                return;
            }

            Track(paidThrough ? "skip" : "open", boxId, board.Get(coord)?.Id, timeLeft);
            if (!granted.Any(IsFind))
            {
                // The card that pays out money may be tapped.
                deaf.Dispose();
            }

            await TaskUtil.Delay(GlideTime);
            ShowFinds(boxId, granted);
        }
        finally
        {
            Opening.Value.Remove(coord.index);
            camera.SetExtraZoom(0, seconds, freeze: false);
        }
    }

    /// <summary>Money has been seen to arrive; anything else is shown on a card.</summary>
    private static bool IsFind(ProtoGrantResult granted) => granted.GrantType != ProtoGrantResult.Type.Currency;

    private static void ShowFinds(string? boxId, IReadOnlyList<ProtoGrantResult> granted)
    {
        var finds = granted.Where(IsFind).ToList();
        if (finds.Count > 0)
        {
            ToDoList.Add(new GrantResultController(finds, GameHelper.NameOf(ProtoBuilding.Find(Game.ProtoDB, boxId)?.Name), lootPackIcon: null));
        }
    }

    /// <summary>Money that was in the box is seen to arrive.</summary>
    /// <returns>All that was in it; null when it stays closed.</returns>
    private static async Task<IReadOnlyList<ProtoGrantResult>?> OpenAndPayOut(Func<DateTimeOffset, MysteryBoxOpen> open)
    {
        var board = Game.GameboardModel;
        board.FreezeWallet();
        var found = new Dictionary<string, int>();
        try
        {
            var commit = await board.BankThenCommitAsync(open);
            if (commit is not { ResultType: CommitResultType.Success, Transaction: MysteryBoxOpen { Granted: var granted } })
            {
                return null;
            }

            found = GrantHelper.SumCurrencies(granted);
            return granted;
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
}
