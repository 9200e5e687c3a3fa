namespace Spirefold;

public sealed partial class ToDoList
{
    public enum Priority
    {
        LOW,
        MID,
        INSPECT,
        MINIGAME,
        Store,
        StorePreview,
        LootPackCollection,
        GrantPreview,
        OutOfCoin,
        OutOfCash,
        HIGH,
        EXITGAME,
        MAX,
        SUPERMAX,
    }

    /// <summary>What a waiting controller answers.</summary>
    public enum State
    {
        /// <summary>Not yet; those behind it may go first.</summary>
        PENDING,
        READY,

        /// <summary>No more: it is dropped without having been on top.</summary>
        ABORT,
    }
}
