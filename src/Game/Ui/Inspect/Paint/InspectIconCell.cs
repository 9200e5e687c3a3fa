using Spirefold.Engine;

namespace Spirefold;

public sealed class InspectIconCell : InspectPickerCell
{
    /// <summary>Has all signs as its slices.</summary>
    [Authored] public RawImage? Image { get; set; }

    public int Index { get; private set; }

    public void Initialize(InspectCakeViewModel parent, int index)
    {
        Initialize(parent, null);
        Index = index;
        Image?.Slice = index;
        NotifyAllPropertiesChanged();
    }

    protected override void Tell() => Picker?.OnIconSelect(this);
}
