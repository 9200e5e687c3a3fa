using System.Globalization;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Writes values of the host into a text, on the canvas or in the world.</summary>
public class UILabelBinder : UIBinderBase
{
    /// <summary>By default the label on the same object.</summary>
    [Authored] public Label? Target { get; set; }

    /// <summary>With the values as {0}, {1} and so on. Without it the first value is shown as it is.</summary>
    [Authored] public string StringFormat { get; set; } = "";

    [Authored] public BindPropertyIndexPair[] BindProperties { get; set; } = [];

    /// <summary>The member that yields the text's colour.</summary>
    [Authored]
    [BindableProperty]
    public string BindColorTint { get; set; } = "";

    /// <summary>Shows what there is at once, whether or not the host is ready.</summary>
    protected override void OnStart() => OnBind();

    protected override bool Reads(string member)
    {
        foreach (var pair in BindProperties)
        {
            if (pair.BindProperty == member)
            {
                return true;
            }
        }

        return member == BindColorTint;
    }

    protected override void OnBind() => UpdateLabel(Array.ConvertAll(BindProperties, p => GetPropertyValue<object>(p.BindProperty, p.BindIndex)));

    protected virtual void UpdateLabel(object?[] replacements)
    {
        Target ??= SceneObject.Get<Label>();
        if (Target == null)
        {
            return;
        }

        if (StringFormat.Length > 0)
        {
            Target.Text = string.Format(CultureInfo.CurrentCulture, StringFormat, replacements);
        }
        else if (replacements is [{ } first, ..])
        {
            Target.Text = first.ToString() ?? "";
        }

        if (Invoke(HostViewModel, BindColorTint) is Color tint)
        {
            Target.Color = tint;
        }
    }
}
