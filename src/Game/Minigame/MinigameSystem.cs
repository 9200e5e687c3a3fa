using Spirefold.Engine;

namespace Spirefold;

/// <summary>Tells when a minigame can be played again, and when a new day of games begins.</summary>
public sealed class MinigameSystem
{
    private static readonly PerHost<ITimeContext> Time = new(static () => new DefaultTimeContext());

    private readonly Dictionary<string, MinigameReady> actions = [];
    private readonly GameboardModel board;
    private readonly IProtoDatabase protoDB;
    private readonly Timeline timeline;

    public MinigameSystem(ITimeContext timeContext, GameboardModel board, IProtoDatabase protoDB, Timeline timeline)
    {
        Time.Value = timeContext;
        (this.board, this.protoDB, this.timeline) = (board, protoDB, timeline);
        board.OnGameboardInitialized += OnGameboardInitialized;
        OnGameboardInitialized();
        Spirefold.MinigameRollOver.Schedule(MinigameRollOver, timeline);
    }

    /// <summary>A new day has begun.</summary>
    public event Action? OnMinigameRollOver;

    public event Action<string>? OnMinigameReady;

    public event Action<string>? OnMinigamePlayed;

    /// <summary>The clock of all minigames.</summary>
    public static ITimeContext TimeContext => Time.Value;

    /// <summary>Waits anew for every minigame.</summary>
    public void CheckMinigames()
    {
        foreach (var action in actions.Values)
        {
            action.Kill();
        }

        actions.Clear();
        foreach (var minigame in protoDB.EnumerateDataByType<ProtoMinigame>())
        {
            actions[minigame.id] = Spirefold.MinigameReady.Schedule(minigame.id, timeline);
        }
    }

    public void MinigameRollOver() => OnMinigameRollOver?.Invoke();

    public void MinigameReady(string id)
    {
        actions.Remove(id);
        OnMinigameReady?.Invoke(id);
    }

    public void MinigamePlayed(string id)
    {
        OnMinigamePlayed?.Invoke(id);
        CheckMinigames();
    }

    // The player's own city alone counts.
    private void OnGameboardInitialized()
    {
        if (board.City.Value is not null && !board.Visiting)
        {
            CheckMinigames();
        }
    }
}
