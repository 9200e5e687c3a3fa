namespace Spirefold;

public sealed class GenericDialogViewModel : ViewModelBase, IBackButtonHandler
{
    private ButtonParams[] buttons = [];
    private string? textBundle;
    private string? titleTextKey;
    private string? bodyTextKey;
    private int backButtonIndex = -1;

    public Dictionary<string, object?>? TitleTextReplacements { get; set; }

    public Dictionary<string, object?>? BodyTextReplacements { get; set; }

    public int GetNumButtons => buttons.Length;

    public ButtonParams[] GetButtonData => buttons;

    public string GetTitleText => Translate(textBundle, titleTextKey, TitleTextReplacements);

    public string GetBodyText => Translate(textBundle, bodyTextKey, BodyTextReplacements);

    public string[] GetButtonText => Array.ConvertAll(buttons, static b => Translate(b.TextBundle, b.TextKey, null));

    /// <param name="backButtonIndex">The button that Escape stands for; -1 for none, then Escape closes the dialog.</param>
    public void Initialize(ViewModelBase? parent, string textBundle, string titleKey, string bodyKey, ButtonParams[]? buttonParamsArray, int backButtonIndex = -1)
    {
        (this.textBundle, titleTextKey, bodyTextKey) = (textBundle, titleKey, bodyKey);
        (buttons, this.backButtonIndex) = (buttonParamsArray ?? [], backButtonIndex);
        Initialize(parent, []);
        NotifyAllPropertiesChanged();
    }

    public void OnButton1Clicked() => Press(0);

    public void OnButton2Clicked() => Press(1);

    public void OnCloseButton() => OnBackButton();

    public bool OnBackButton() => Press(backButtonIndex);

    private bool Press(int index)
    {
        var callback = buttons.ElementAtOrDefault(index).Callback;
        callback?.Invoke();
        return callback is not null;
    }

    private static string Translate(string? bundle, string? key, Dictionary<string, object?>? replacements) =>
        string.IsNullOrEmpty(bundle) || string.IsNullOrEmpty(key) ? "" : ClientPackages.Instance.Localization.Translator.TNamed(bundle, key, replacements);
}
