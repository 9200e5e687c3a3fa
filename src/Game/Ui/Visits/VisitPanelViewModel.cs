namespace Spirefold;

/// <summary>How the visited city does, and the token with which its guest likes a building.</summary>
public sealed class VisitPanelViewModel : ViewModelBase
{
    private readonly Subscriptions subscriptions = new();

    public int GetCityScore => Board.CityScore.Value;

    public int GetPopulation => Board.Population.Value;

    public int GetCoinsPerHour => CoinsPerHour.Value;

    private static GameboardModel Board => GameboardModel.Instance;

    private static Observable<int> CoinsPerHour => Board.GetAverageCurrencyPerHourObservable(PlayerBlob.CurrencyCoinId);

    public void Initialize(VisitController controller)
    {
        Initialize(null, null);
        controller.EmojiHandle = SceneObject.GetBelow<EmojiHandleViewModel>(includeInactive: true);
        controller.EmojiHandle?.Initialize(controller);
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
}
