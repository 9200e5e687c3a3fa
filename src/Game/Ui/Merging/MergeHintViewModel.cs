namespace Spirefold;

/// <summary>A picture that explains a merge. It closes with a tap.</summary>
public abstract class MergeHintViewModel : ViewModelBase
{
    private MergeHintController? controller;

    public void Initialize(MergeHintController newController)
    {
        controller = newController;
        Initialize(null, null);
    }

    public void CloseDialog() => controller?.OnBackButton();
}
