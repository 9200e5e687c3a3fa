namespace Spirefold;

/// <summary>Knows when each minigame can be played again.</summary>
public sealed class MinigameSystem
{
    private static readonly Engine.PerHost<ITimeContext> Time = new(static () => new DefaultTimeContext());

    public MinigameSystem(ITimeContext timeContext) => Time.Value = timeContext;

    /// <summary>A new day has begun.</summary>
    public event Action? OnMinigameRollOver;

    public event Action<string>? OnMinigameReady;

    public event Action<string>? OnMinigamePlayed;

    public static ITimeContext TimeContext => Time.Value;

    public void CheckMinigames()
    {
    }

    public void MinigameRollOver() => OnMinigameRollOver?.Invoke();

    public void MinigameReady(string id) => OnMinigameReady?.Invoke(id);

    public void MinigamePlayed(string id) => OnMinigamePlayed?.Invoke(id);
}
