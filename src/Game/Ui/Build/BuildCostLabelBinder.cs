using System.Globalization;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Writes a price of the host as the player's language does, by itself or within a text.</summary>
public sealed class BuildCostLabelBinder : UIBinderBase
{
    /// <summary>By default the label on the same object.</summary>
    [Authored] public Label? Target { get; set; }

    [Authored]
    [BindableProperty]
    public string BindProperty { get; set; } = "";

    [Authored]
    [BindableProperty]
    public string LevelProperty { get; set; } = "";

    [Authored]
    [BindableProperty]
    public string SizeProperty { get; set; } = "";

    /// <summary>The text with the places {cost}, {level} and {size}. Without it the price stands alone.</summary>
    [Authored] public string Package { get; set; } = "";

    [Authored] public string Key { get; set; } = "";

    /// <summary>0 for what is no number.</summary>
    internal static double ToNumber(object value) =>
        double.TryParse(Convert.ToString(value, CultureInfo.InvariantCulture), NumberStyles.Any, CultureInfo.InvariantCulture, out var number) ? number : 0;

    protected override bool Reads(string member) => member == BindProperty || member == LevelProperty || member == SizeProperty;

    protected override void OnBind()
    {
        Target ??= SceneObject.Get<Label>();
        if (Target == null || GetPropertyValue<object>(BindProperty) is not { } value)
        {
            return;
        }

        var localization = ClientPackages.Instance.Localization;
        var cost = ToNumber(value).ToString("N0", localization.LocaleSelector.CurrentLocale.Culture);
        Target.Text = Package.Length == 0 || Key.Length == 0
            ? cost
            : localization.Translator.TNamed(
                Package,
                Key,
                new Dictionary<string, object?>
                {
                    ["cost"] = cost,
                    ["level"] = GetPropertyValue<object>(LevelProperty),
                    ["size"] = GetPropertyValue<object>(SizeProperty),
                });
    }
}
