using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The crates that the player has, and the way to open one.</summary>
public sealed class LootPackCollectionController : DialogController
{
    private static readonly RecordName<ProtoPrefab> StoreInventory = new("StoreInventory");

    /// <summary>Two may want to open the same crate: the player, and the store that has just sold it.</summary>
    private static readonly PerHost<TaskLock> Turns = new(static () => new TaskLock());

    /// <summary>
    /// Decides only the word that goes with the tracking counters; the crate is opened the same way
    /// for either.
    /// </summary>
    public enum OpenSource
    {
        Store = 0,
        Inventory = 1,
    }

    public override ToDoList.Priority Priority => ToDoList.Priority.LootPackCollection;

    public override RecordName<ProtoPrefab> ID => StoreInventory;

    protected override SceneObject? Root => UIContext.Instance.DialogRoot2;

    public static void Show() => ToDoList.Add(new LootPackCollectionController());

    /// <summary>
    /// For callers that can't await: exceptions end up in the log. The crate is never treated as
    /// paid here, so the player must own one.
    /// </summary>
    public void OpenLootPack(string lootPackId, OpenSource source) => OpenLootPackAsync(lootPackId, source, isPaidPack: false).LogExceptions();

    /// <summary>Opens a crate that the player owns, and shows what was in it.</summary>
    /// <param name="isPaidPack">Bought for real money.</param>
    public static Task OpenLootPackAsync(string lootPackId, OpenSource source, bool isPaidPack) => Turns.Value.Lock(() => Open(lootPackId, source, isPaidPack));

    /// <summary>
    /// An unknown value is logged and not thrown, since Open asks for the word after the commit,
    /// when the contents are still to be shown.
    /// </summary>
    public static string GetSourceStr(OpenSource source)
    {
        switch (source)
        {
            case OpenSource.Store:
                return "store";
            case OpenSource.Inventory:
                return "inventory";
            default:
                Log<LootPackCollectionController>.Error("Unknown open source {0}", source);
                return "unknown";
        }
    }

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<LootPackCollectionViewModel>(go, viewModel => viewModel.Initialize(this));
    }

    private static async Task Open(string lootPackId, OpenSource source, bool isPaidPack)
    {
        var game = ModelRoot.Instance;
        // An unknown id ends here quietly, before anything is committed.
        if (game.ProtoDB.GetDataByTypeAndId<ProtoLootPack>(lootPackId) is not { } pack)
        {
            return;
        }

        // A crate with no entry counts as 0. The test runs inside the lock, so a second caller
        // reads the count only after the first one's commit has ended. A paid crate skips the
        // test.
        if (!isPaidPack && game.LocalPlayerInfo.Blob.LootPacks.GetValueOrDefault(lootPackId) < 1)
        {
            // The other one was first.
            return;
        }

        var commit = await game.GameboardModel.BankThenCommitAsync(now => new OpenLootPack(now, lootPackId, isPaidPack));
        if (commit.ResultType != CommitResultType.Success)
        {
            Log<LootPackCollectionController>.Error("Failed to open loot pack");
        }
        else if (commit.TransactionResult is not OpenLootPackResult opened)
        {
            Log<LootPackCollectionController>.Error("Unexpected result transaction returned");
        }
        else
        {
            var kingdom = GetSourceStr(source);
            Track("game_action", "open");
            Track("dialog", "view");
            // Queued and not awaited, so the lock is free again while the contents are on show. A
            // result without a list is shown as empty.
            ToDoList.Add(new GrantResultController(opened.LootPackResults ?? [], GameHelper.NameOf(pack.Name), pack.Icon, () => Track("dialog", "close")));

            // The score is read with each call, so the "close" count carries the score at that
            // moment and not the one at opening.
            void Track(string counter, string @class) => StatManager.TrackCount(counter, kingdom, "pack", @class, lootPackId, game.CityScoreText, 1);
        }
    }
}
