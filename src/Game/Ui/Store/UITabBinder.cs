using System.Globalization;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Which tab is chosen, by its number.</summary>
public sealed class UITabBinder : UIValueBinder
{
    protected override void Show(object value) => SceneObject.Get<TabBar>()?.Chosen = Convert.ToInt32(value, CultureInfo.InvariantCulture);
}
