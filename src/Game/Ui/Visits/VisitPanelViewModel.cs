using System.ComponentModel;
using Quarn.Content.QLocalization;

namespace Spirefold;

/// <summary>How the visited city does, and the token with which its guest likes a building.</summary>
public sealed class VisitPanelViewModel : ViewModelBase
{
    private readonly Subscriptions subscriptions = new();
    private readonly Subscriptions token = new();
    private EmojiHandleViewModel? handle;
    private Observable<string>? hostName;

    public LocalizerToken GetHostName => GameHelper.TN(hostName?.Value ?? "");

    public int GetCityScore => Board.CityScore.Value;

    public int GetPopulation => Board.Population.Value;

    public int GetCoinsPerHour => CoinsPerHour.Value;

    /// <summary>What the token does.</summary>
    public EmojiHandleViewModel.State GetLikeState => handle?.GetState ?? EmojiHandleViewModel.State.COOLDOWN;

    public string GetLikeWait => GameHelper.LocalizedDuration(TimeSpan.FromSeconds(handle?.GetCooldownSeconds ?? 0), 1);

    private static GameboardModel Board => GameboardModel.Instance;

    private static Observable<int> CoinsPerHour => Board.GetAverageCurrencyPerHourObservable(PlayerBlob.CurrencyCoinId);

    public void Initialize(VisitController controller)
    {
        Initialize(null, null);
        controller.EmojiHandle = handle = SceneObject.GetBelow<EmojiHandleViewModel>(includeInactive: true);
        token.Dispose();
        hostName = controller.HostName;
        token.Follow(hostName, () => NotifyPropertyChanged(nameof(GetHostName)));
        NotifyPropertyChanged(nameof(GetHostName));
        if (handle is { } found)
        {
            token.Add(() => found.PropertyChanged += OnTokenChanged, () => found.PropertyChanged -= OnTokenChanged);
            found.Initialize(controller);
        }
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        subscriptions.Follow(Board.CityScore, () => NotifyPropertyChanged(nameof(GetCityScore)));
        subscriptions.Follow(Board.Population, () => NotifyPropertyChanged(nameof(GetPopulation)));
        subscriptions.Follow(CoinsPerHour, () => NotifyPropertyChanged(nameof(GetCoinsPerHour)));
        NotifyAllPropertiesChanged();
    }

    protected override void OnDisable()
    {
        subscriptions.Dispose();
        base.OnDisable();
    }

    protected override void OnDestroy()
    {
        token.Dispose();
        base.OnDestroy();
    }

    private void OnTokenChanged(object? sender, PropertyChangedEventArgs change) =>
        NotifyPropertyChanged(change.PropertyName == nameof(EmojiHandleViewModel.GetState) ? nameof(GetLikeState) : nameof(GetLikeWait));
}
