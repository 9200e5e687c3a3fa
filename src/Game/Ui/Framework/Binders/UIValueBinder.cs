using Spirefold.Engine;

namespace Spirefold;

/// <summary>The base of binders that show one value.</summary>
public abstract class UIValueBinder : UIBinderBase
{
    [Authored]
    [BindableProperty]
    public string BindProperty { get; set; } = "";

    /// <summary>The element of a list; -1 for the whole value.</summary>
    [Authored] public int BindIndex { get; set; } = -1;

    protected override bool Reads(string member) => member == BindProperty;

    /// <summary>Does nothing for a value that isn't there, or is of another type than the binder shows.</summary>
    protected override void OnBind()
    {
        if (GetPropertyValue<object>(BindProperty, BindIndex) is { } value)
        {
            Show(value);
        }
    }

    protected abstract void Show(object value);
}
