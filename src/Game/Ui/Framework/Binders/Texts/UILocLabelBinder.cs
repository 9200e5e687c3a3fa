/*
 * Builds a translated text from a package, a key and named values, and writes it to a label. It
 * binds at start, when a host member that it reads changes, and when the locale changes, since
 * both the translation and the format of numbers and dates depend on the locale. GetLocalizedText
 * collects and converts the values first and only then looks up package and key.
 */
using Quarn.Content.QLocalization;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Shows a text in the player's language, its placeholders filled with values of the host. Package and key may come from the host too.</summary>
public class UILocLabelBinder : UIBinderBase
{
    private LocaleSelector? locales;

    /// <summary>By default the label on the same object.</summary>
    [Authored] public Label? Target { get; set; }

    [Authored] public string LocPackage { get; set; } = "";

    [Authored] public string LocKey { get; set; } = "";

    /// <summary>The member that yields the package, in place of <see cref="LocPackage"/>.</summary>
    [Authored]
    [BindableProperty]
    public string LocPackageProperty { get; set; } = "";

    [Authored]
    [BindableProperty]
    public string LocKeyProperty { get; set; } = "";

    [Authored] public LocReplacement[] BindProperties { get; set; } = [];

    protected override void OnStart()
    {
        if (ClientPackages.Instance.Localization is { } localization)
        {
            // Binds directly, so neither BindEvents nor the readiness of the host holds back the
            // first text.
            OnBind();
            locales = localization.LocaleSelector;
            locales.LocaleChanged += OnLocaleChanged;
        }
    }

    protected override void OnDestroy()
    {
        locales?.LocaleChanged -= OnLocaleChanged;
        // The base detaches the binder from its host, so this call has to stay.
        base.OnDestroy();
    }

    protected override bool Reads(string member)
    {
        foreach (var replacement in BindProperties)
        {
            // A fixed value hides the member, whose changes then need no new text.
            if (replacement.PropertyName == member && replacement.OverrideValue.Length == 0)
            {
                return true;
            }
        }

        return member == LocPackageProperty || member == LocKeyProperty;
    }

    protected override void OnBind()
    {
        Target ??= SceneObject.Get<Label>();
        if (ClientPackages.Instance.LocDataHasBeenLoaded.Value && Target != null)
        {
            Target.Text = GetLocalizedText();
        }
    }

    /// <summary>Empty as long as one of the values is missing.</summary>
    protected string GetLocalizedText()
    {
        var localization = ClientPackages.Instance.Localization;
        var values = new Dictionary<string, object?>();
        foreach (var replacement in BindProperties)
        {
            // Index is 0 unless set, so a member that is a list gives its first element.
            var value = replacement.OverrideValue is { Length: > 0 } fixedValue ? fixedValue : GetPropertyValue<object>(replacement.PropertyName, replacement.Index);
            if (value is null)
            {
                return "";
            }

            // Of two replacements with the same key the later one wins.
            values[replacement.ReplacementKey] = replacement.Convert(value, localization.LocaleSelector.CurrentLocale.Culture);
        }

        var package = LocPackageProperty.Length > 0 ? GetPropertyValue<string>(LocPackageProperty) : LocPackage;
        var key = LocKeyProperty.Length > 0 ? GetPropertyValue<string>(LocKeyProperty) : LocKey;
        // Without a package or key the first converted value is shown untranslated, so a binder
        // with one replacement and no key works as a plain, formatted label.
        return string.IsNullOrEmpty(package) || string.IsNullOrEmpty(key)
            ? values.Values.FirstOrDefault()?.ToString() ?? ""
            : localization.Translator.TNamed(package, key, values.Count > 0 ? values : null);
    }

    private void OnLocaleChanged(object? sender, LocaleChangedEventArgs e) => OnBind();
}
