using System.Globalization;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Whether a switch is on; off where there is no value. Setting it raises its event, as a click does.</summary>
public sealed class UIToggleBinder : UIValueBinder
{
    [Authored] public Toggle? Target { get; set; }

    protected override void OnBind() => Show(GetPropertyValue<object>(BindProperty, BindIndex) ?? false);

    protected override void Show(object value)
    {
        Target ??= SceneObject.Get<Toggle>();
        if (Target != null)
        {
            Target.IsOn = Convert.ToBoolean(value, CultureInfo.InvariantCulture);
        }
    }
}
