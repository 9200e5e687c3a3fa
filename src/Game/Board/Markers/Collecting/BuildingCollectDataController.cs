using System.Globalization;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>What waits over a building, and its way into the wallet.</summary>
public sealed class BuildingCollectDataController : Component, IPointerClickHandler
{
    private static readonly RecordName<ProtoSound> BuildingCoinTap = new("BuildingCoinTap");

    /// <summary>Somebody wants it collected. What shows it lets it fly, and calls back when all has landed.</summary>
    public event Action<Action>? DoCollect;

    public int Index { get; private set; }

    /// <summary>Amounts by currency; the board's own.</summary>
    public ObservableDictionary<string, int> Bank { get; private set; } = [];

    public void SetData(int index, ObservableDictionary<string, int> bank) => (Index, Bank) = (index, bank);

    public void OnPointerClick(PointerEvent data) => HandleClick();

    public bool HandleClick()
    {
        SoundSystem.RaiseAudio(BuildingCoinTap);
        Collect();
        return true;
    }

    /// <summary>Without the sound of a hand.</summary>
    public void Collect() => DoCollect?.Invoke(OnDoneCollecting);

    private void OnDoneCollecting()
    {
        var game = ModelRoot.Instance;
        var (board, blob) = (game.GameboardModel, game.LocalPlayerInfo.Blob);
        var tileId = board.Get(Index)?.Id;
        var score = BattlePassTaskHelper.CalculateCityScore(game.ProtoDB, blob).ToString(CultureInfo.InvariantCulture);
        StatManager.TrackCount("game_action", ProtoBuilding.Find(game.ProtoDB, tileId)?.GetZoneTrackingName(), tileId, "click", "collect", score, 1);
        if (Bank.Keys.FirstOrDefault(c => IsDiscovery(c)) is { } discovered)
        {
            ProjectCompleteDialogController.Show(ProjectCompleteDialogController.AnnouncementType.EPDiscovered, discovered);
        }

        // First, since a refusal may come within the call and fills it again.
        Bank.Clear();
        Commit(board, Index, Bank).LogExceptions();
    }

    /// <summary>A currency that the player has never had, and that is worth a celebration.</summary>
    internal static bool IsDiscovery(string currencyId)
    {
        var game = ModelRoot.Instance;
        return game.ProtoDB.GetDataByTypeAndId<ProtoCurrency>(currencyId)?.Celebrate == true && !game.LocalPlayerInfo.Blob.DiscoveredIds.Contains(currencyId);
    }

    // The marker may be gone by the end.
    private static async Task Commit(GameboardModel board, int index, ObservableDictionary<string, int> bank)
    {
        if (board.Visiting)
        {
            return;
        }

        var city = board.City.Value!;
        try
        {
            await board.BankThenCommitAsync(now => new CollectTapToCollectCurrency(board.CityId.Value, new TileCoordinates(index), now));
        }
        finally
        {
            // What was refused is still there.
            foreach (var (currencyId, amount) in city.TapToCollect.GetValueOrDefault(index)?.Payload ?? [])
            {
                bank[currencyId] = amount;
            }
        }
    }
}
