/*
 * Puts the translation of a package and key into the label on the same object, at start and again
 * at each change of locale. Localize does the writing and keeps the values it was given, so that a
 * change of locale can repeat the text with them. Until the localization data has loaded it
 * neither writes nor keeps anything.
 */
using Quarn.Content.QLocalization;
using Spirefold.Engine;
using Component = Spirefold.Engine.Component;

namespace Spirefold;

/// <summary>A fixed text in the player's language; it needs no view model.</summary>
public class LocalizedText : Component
{
    private Label? label;
    private object?[]? replacements;
    private LocaleSelector? locales;

    [Authored] public string LocPackage { get; set; } = "Dialogs";

    [Authored] public string LocKey { get; set; } = "";

    public virtual string GetLocKey() => LocKey;

    /// <summary>Shows it with these values as {0}, {1} and so on, and remembers them.</summary>
    public void Localize(params object?[]? replacements)
    {
        label ??= SceneObject.Get<Label>();
        if (label != null && ClientPackages.Instance.LocDataHasBeenLoaded.Value)
        {
            this.replacements = replacements;
            label.Text = ClientPackages.Instance.Localization.Translator.T(LocPackage, GetLocKey(), replacements);
        }
    }

    protected override void OnStart()
    {
        if (ClientPackages.Instance.Localization is { } localization)
        {
            // Hands back what an earlier call left, so that starting doesn't wipe its values.
            Localize(replacements);
            locales = localization.LocaleSelector;
            locales.LocaleChanged += OnLocaleChanged;
        }
    }

    /// <summary>
    /// Null if the start found no localization; then there is nothing to detach.
    /// </summary>
    protected override void OnDestroy() => locales?.LocaleChanged -= OnLocaleChanged;

    private void OnLocaleChanged(object? sender, LocaleChangedEventArgs e) => Localize(replacements);
}
