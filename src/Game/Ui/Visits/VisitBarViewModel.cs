using Quarn.Content.QLocalization;

namespace Spirefold;

/// <summary>Whose city is visited, what it earns, and the way home.</summary>
public sealed class VisitBarViewModel : ViewModelBase
{
    private readonly Subscriptions subscriptions = new();
    private Observable<string>? hostName;
    private Observable<int>? coinRate;
    private Observable<int>? cityScore;

    private long host;

    public Action? OnVisitExit { get; set; }

    /// <summary>The template of the host's figure.</summary>
    public string Face => ChatMessageViewModel.FaceOf(host);

    public LocalizerToken GetHostName => GameHelper.TN(hostName?.Value ?? "Unknown");

    public int GetCoinRate => coinRate?.Value ?? 0;

    public int GetCityScore => cityScore?.Value ?? 0;

    /// <summary>A visit begins.</summary>
    public void Show(long host, Observable<string> hostName, Observable<int> coinRate, Observable<int> cityScore)
    {
        subscriptions.Dispose();
        (this.host, this.hostName, this.coinRate, this.cityScore) = (host, hostName, coinRate, cityScore);
        subscriptions.Follow(hostName, () => NotifyPropertyChanged(nameof(GetHostName)));
        subscriptions.Follow(coinRate, () => NotifyPropertyChanged(nameof(GetCoinRate)));
        subscriptions.Follow(cityScore, () => NotifyPropertyChanged(nameof(GetCityScore)));
        NotifyAllPropertiesChanged();
    }

    public void VisitExit() => OnVisitExit?.Invoke();

    protected override void OnStart()
    {
        Initialize(null, null);
        NotifyAllPropertiesChanged();
    }

    protected override void OnDestroy()
    {
        subscriptions.Dispose();
        base.OnDestroy();
    }
}
