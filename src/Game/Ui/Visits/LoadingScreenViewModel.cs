using Quarn.Content.QLocalization;

namespace Spirefold;

/// <summary>Where a journey leads, and how far it has come.</summary>
public sealed class LoadingScreenViewModel : ViewModelBase
{
    private readonly Subscriptions subscriptions = new();
    private Observable<string>? hostName;
    private Observable<float>? progress;

    public LocalizerToken GetHostName => GameHelper.TN(hostName?.Value ?? "");

    public float GetProgress => progress?.Value ?? 0;

    /// <summary>There is no way to the host.</summary>
    public bool HasFailed { get; private set; }

    public void Initialize(Observable<string> hostName, Observable<float> progress, bool hasFailed = false)
    {
        subscriptions.Dispose();
        (this.hostName, this.progress, HasFailed) = (hostName, progress, hasFailed);
        subscriptions.Follow(hostName, () => NotifyPropertyChanged(nameof(GetHostName)));
        subscriptions.Follow(progress, () => NotifyPropertyChanged(nameof(GetProgress)));
        NotifyAllPropertiesChanged();
    }

    protected override void OnDestroy()
    {
        subscriptions.Dispose();
        base.OnDestroy();
    }
}
