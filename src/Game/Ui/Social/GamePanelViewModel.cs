namespace Spirefold;

/// <summary>Who has a game to play in the city that is shown.</summary>
public sealed class GamePanelViewModel : PlayerListViewModel
{
    public bool IsEmpty { get; private set; }

    /// <summary>Players with a game, in the city that is shown.</summary>
    internal static IEnumerable<long> Hosts => Players.DiscoveredPlayers.Where(static p => p != LocalPlayer && Players.GetPlayerMinigame(p, City).Value);

    /// <summary>What can be played there today, now or later. Each of them has one game.</summary>
    internal static IEnumerable<string> Games => Hosts.Select(static host => GuestGame.Of(host).Id).Distinct();

    private static string City => GameboardModel.Instance.CityId.Value ?? GameboardModel.HomeCityId;

    protected override void Follow()
    {
        Subscriptions.Add(() => Players.OnPlayerAdded += OnDiscoveredPlayersChanged, () => Players.OnPlayerAdded -= OnDiscoveredPlayersChanged);
        foreach (var player in Players.DiscoveredPlayers.ToArray())
        {
            Subscriptions.Follow(Players.GetPlayerMinigame(player, City), Refresh);
        }
    }

    protected override void SpawnContents()
    {
        ClearRows();

        // Who has to wait for a game would hide the one that is on.
        var hosts = Hosts.OrderBy(static host => MinigameReady.GetCooldownSeconds(GuestGame.Of(host).Id) > 0).ToArray();
        foreach (var host in hosts)
        {
            SpawnRow(ChatMessage.Of(host));
        }

        IsEmpty = hosts.Length == 0;
        NotifyPropertyChanged(nameof(IsEmpty));
    }

    private void OnDiscoveredPlayersChanged()
    {
        Subscriptions.Dispose();
        Follow();
        Refresh();
    }
}
