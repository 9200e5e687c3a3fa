namespace Spirefold;

/// <summary>What the city is called, and the way to another name.</summary>
public sealed class CityNameViewModel : ViewModelBase
{
    private readonly Subscriptions subscriptions = new();

    /// <summary>A lesson asks for the first one.</summary>
    public static bool HasName => !NameText.IsBlank(PlayerName.Value);

    public string CityName => PlayerName.Value ?? "";

    private static Observable<string?> PlayerName => LocalPlayerInfo.Instance.Blob.PlayerName;

    public void Change() => NameChangeDialogController.Show(null);

    protected override void OnStart()
    {
        Initialize(null, null);
        subscriptions.Follow(PlayerName, NotifyAllPropertiesChanged);
        NotifyAllPropertiesChanged();
    }

    protected override void OnDestroy()
    {
        subscriptions.Dispose();
        base.OnDestroy();
    }
}
