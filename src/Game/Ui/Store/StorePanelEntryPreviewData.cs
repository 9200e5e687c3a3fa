using Plugins.Game.GrantHelpers;

namespace Spirefold;

/// <summary>One thing that an entry of the store brings, and who shows it.</summary>
public sealed record StorePanelEntryPreviewData(GrantPreviewDirect Grant, IStoreController StoreController);
