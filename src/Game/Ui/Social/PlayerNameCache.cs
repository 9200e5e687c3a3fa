using System.Globalization;

namespace Spirefold;

/// <summary>The names of other players. Each id has one observable, which follows later changes.</summary>
public sealed class PlayerNameCache(ITimeContext timeContext)
{
    private readonly Dictionary<long, Observable<string>> names = [];

    public static PlayerNameCache Instance => ModelRoot.Instance.PlayerNameCache;

    public ITimeContext TimeContext { get; } = timeContext;

    public Observable<string> GetPlayerName(long id)
    {
        if (!names.TryGetValue(id, out var name))
        {
            names[id] = name = new Observable<string>(GetDefaultName(id));
        }

        return name;
    }

    /// <summary>Without a name the default one.</summary>
    public void SetPlayerName(long id, string? name) => GetPlayerName(id).Value = string.IsNullOrEmpty(name) ? GetDefaultName(id) : name;

    public static string GetDefaultName(long id) => string.Create(CultureInfo.InvariantCulture, $"Player{id}");
}
