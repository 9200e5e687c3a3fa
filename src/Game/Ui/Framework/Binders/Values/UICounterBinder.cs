using System.Globalization;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A number of the host on the counter of its object, which counts to each new value.</summary>
public sealed class UICounterBinder : UIValueBinder
{
    private bool hasShown;

    protected override void Show(object value)
    {
        if (SceneObject.Get<Counter>() is not { } counter)
        {
            return;
        }

        var number = Convert.ToInt64(value, CultureInfo.InvariantCulture);
        if (hasShown)
        {
            counter.Value = number;
        }
        else
        {
            counter.Show(number);
        }

        hasShown = true;
    }
}
