namespace Spirefold;

/// <summary>Opens crates. There are none yet.</summary>
public sealed class LootPackCollectionController : ClosedScreenController;
