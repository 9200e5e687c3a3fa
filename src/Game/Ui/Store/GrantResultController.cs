using Spirefold.Engine;

namespace Spirefold;

/// <summary>Shows what the player has got, card by card. All of it is the player's already.</summary>
public sealed class GrantResultController : DialogController
{
    private static readonly RecordName<ProtoPrefab> GrantResult = new("GrantResult");

    private readonly GrantResultViewModel.Config config;
    private readonly Action? closeCallback;

    /// <param name="grantResults">In the order of their cards.</param>
    /// <param name="title">What they came from.</param>
    /// <param name="lootPackIcon">Of the crate that is to be opened first; null when all lies open.</param>
    /// <param name="closeCallback">However the player leaves.</param>
    public GrantResultController(IReadOnlyCollection<ProtoGrantResult> grantResults, string title, string? lootPackIcon, Action? closeCallback = null) =>
        (config, this.closeCallback) = (new(() => OnBackButton(), grantResults, title, lootPackIcon), closeCallback);

    public override ToDoList.Priority Priority => ToDoList.Priority.GrantPreview;

    public override RecordName<ProtoPrefab> ID => GrantResult;

    protected override SceneObject? Root => UIContext.Instance.DialogRoot2;

    public override void Cleanup()
    {
        base.Cleanup();
        closeCallback?.Invoke();
    }

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<GrantResultViewModel>(go, viewModel => viewModel.Initialize(null, [config]));
    }
}
