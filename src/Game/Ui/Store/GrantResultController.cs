namespace Spirefold;

/// <summary>Shows what the player has got, card by card.</summary>
/// <param name="grantResults">In the order of their cards.</param>
/// <param name="title">What they came from.</param>
/// <param name="lootPackIcon">Of the crate that is to be opened first; null when all lies open.</param>
/// <param name="closeCallback">After the player has left.</param>
public sealed class GrantResultController(IReadOnlyCollection<ProtoGrantResult> grantResults, string title, string? lootPackIcon, Action? closeCallback = null) : ClosedScreenController
{
    public IReadOnlyCollection<ProtoGrantResult> GrantResults { get; } = grantResults;
    public string Title { get; } = title;
    public string? LootPackIcon { get; } = lootPackIcon;
    public Action? CloseCallback { get; } = closeCallback;
}
