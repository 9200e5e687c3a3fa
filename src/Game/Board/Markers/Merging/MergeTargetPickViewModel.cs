namespace Spirefold;

public sealed class MergeTargetPickViewModel : ViewModelBase
{
    private readonly Subscriptions subscriptions = new();
    private MergeTargetPickDataController? controller;

    public enum State
    {
        /// <summary>One building.</summary>
        Merge2 = 0,

        /// <summary>A group, out of which four would join.</summary>
        Merge5 = 1,
    }

    public State GetState => controller?.SortedTargets.Length > 3 ? State.Merge5 : State.Merge2;

    /// <summary>A tap merges, now or as soon as another merge is over, so it names its price. Who drags hears it over the group.</summary>
    public bool HasPrice => controller?.SortedTargets.Length > 0 && MergeHandleViewModel.activeHandle is { IsResting: true } or { IsMerging: true };

    public string Price => HasPrice && GameboardModel.Instance.Get(controller!.SortedTargets[0])?.Id is { } building
        ? UIRootViewModel.ToText(MergeTiles.GetMergeCost(ModelRoot.Instance.ProtoDB, ModelRoot.Instance.LocalPlayerInfo.Blob, building, GetState == State.Merge5 ? 5 : 2, MergeHandleViewModel.activeHandle!.Lot))
        : "";

    public void Initialize(MergeTargetPickDataController controller)
    {
        subscriptions.Dispose();
        this.controller = controller;
        Initialize(null, null);
        subscriptions.Add(() => controller.OnDataChanged += NotifyAllPropertiesChanged, () => controller.OnDataChanged -= NotifyAllPropertiesChanged);
        if (MergeHandleViewModel.activeHandle is { } handle)
        {
            subscriptions.Follow(handle.isResting, NotifyAllPropertiesChanged);
        }

        NotifyAllPropertiesChanged();
    }

    protected override void OnDestroy()
    {
        subscriptions.Dispose();
        base.OnDestroy();
    }
}
