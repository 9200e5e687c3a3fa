namespace Spirefold;

public sealed class MergeTargetPickViewModel : ViewModelBase
{
    private MergeTargetPickDataController? controller;

    public enum State
    {
        /// <summary>One building.</summary>
        Merge2 = 0,

        /// <summary>A group, out of which four would join.</summary>
        Merge5 = 1,
    }

    public State GetState => controller?.SortedTargets.Length > 3 ? State.Merge5 : State.Merge2;

    public void Initialize(MergeTargetPickDataController controller)
    {
        Unbind();
        this.controller = controller;
        Initialize(null, null);
        controller.OnDataChanged += NotifyAllPropertiesChanged;
        NotifyAllPropertiesChanged();
    }

    protected override void OnDestroy()
    {
        Unbind();
        base.OnDestroy();
    }

    private void Unbind()
    {
        if (controller is not null)
        {
            controller.OnDataChanged -= NotifyAllPropertiesChanged;
        }
    }
}
