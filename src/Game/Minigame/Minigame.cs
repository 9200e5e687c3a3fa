using MinigamePhysics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// A game in a building. Its record lies in the player's saved game, also during a visit: the day it was begun, the balls used, and what was won.
/// Each change of it is saved at once, so that the next opening goes on from there.
/// </summary>
public abstract class Minigame : ViewModelBase, IMinigame, IBackButtonHandler
{
    /// <summary>In the record, the day on which it was begun.</summary>
    public const string SaltKey = "_s";

    public const string UsedBallsKey = "usedBalls";

    private readonly Queue<Action> saves = [];
    private MinigameController? controller;
    private PlayerBlob? hostBlob;

    /// <summary>How long a ball falls, more or less.</summary>
    [Authored] public float DurationSeconds { get; set; } = 10;

    /// <summary>The words that rise from a peg, and what they are put under.</summary>
    [Authored] public SceneObject? FlyoffPrefab { get; set; }

    [Authored] public SceneObject? FlyoffAnchor { get; set; }

    public float ElapsedTime => MinigameTime;

    public float NormalizedTime => MinigameTime / DurationSeconds;

    /// <summary>Seconds of play that were simulated.</summary>
    protected float MinigameTime { get; set; }

    protected string Id { get; private set; } = "";

    protected ProtoMinigame? ProtoMinigame { get; private set; }

    /// <summary>Whose city it is in; below 1 the player's own.</summary>
    protected long Host { get; private set; }

    /// <summary>By currency, what the ball has won.</summary>
    protected Dictionary<string, Observable<int>> Winnings { get; } = [];

    /// <summary>The saved record, if one is begun.</summary>
    protected Dictionary<string, Observable<int>>? Record => hostBlob?.Minigames.GetValueOrDefault(Id);

    /// <summary>A guest looked at the game on another day, and used no ball. Since then it pays something else.</summary>
    protected bool IsOutdated =>
        Host >= 1 && Record is { } record && record.GetValueOrDefault(UsedBallsKey)?.Value == 0 && record.GetValueOrDefault(SaltKey)?.Value != MinigameRollOver.GetMinigameSalt();

    /// <summary>Something can't be left half done.</summary>
    protected abstract bool IsBusy { get; }

    public void Initialize(MinigameController controller, long host, PlayerBlob hostBlob, string id)
    {
        Initialize(null, null);
        (this.controller, Host, this.hostBlob, Id) = (controller, host, hostBlob, id);
        ProtoMinigame = ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoMinigame>(id);
    }

    public virtual void AddWinnings(string id, int delta)
    {
        if (Winnings.TryGetValue(id, out var amount))
        {
            amount.Value += delta;
        }
    }

    public virtual void SetTrigger(CollisionShape zone) { }

    public virtual void End() { }

    /// <summary>The record stays, and the next opening goes on with it.</summary>
    public void Close() => controller?.OnBackButton();

    /// <summary>True keeps the game open.</summary>
    public bool OnBackButton() => IsBusy;

    /// <summary>The last step of a game's start. A record that doesn't know what the board pays begins anew.</summary>
    protected virtual void Startup()
    {
        if (Record is { } record && !IsOutdated && Winnings.Keys.All(record.ContainsKey))
        {
            Restore();
        }
        else
        {
            Save(GetInitialStatePayload, Restore);
        }
    }

    protected abstract IEnumerable<MinigameResult> GetInitialStatePayload();

    /// <summary>Goes on with the saved record.</summary>
    protected abstract void Restore();

    protected void InitWinnings(string id) => Winnings[id] = new Observable<int>();

    /// <summary>Saves the record with these additions. What it doesn't know is left out.</summary>
    /// <param name="whenSaved">Doesn't come when it couldn't be saved: then the game closes.</param>
    protected void AddWinnings(IReadOnlyDictionary<string, int>? delta, IReadOnlyDictionary<string, int> extra, Action? whenSaved) => Save(
        () => Record!.Select(entry => new MinigameResult
        {
            id = entry.Key,
            amount = entry.Value.Value + (delta?.GetValueOrDefault(entry.Key) ?? 0) + extra.GetValueOrDefault(entry.Key),
        }),
        whenSaved);

    protected void MultiplyWinnings(float factor)
    {
        foreach (var amount in Winnings.Values)
        {
            amount.Value = (int)(amount.Value * factor);
        }
    }

    protected void ShowCollect() => controller?.Collect();

    // One after the other: each adds to what the one before has left, and that may take as long as a server does.
    private void Save(Func<IEnumerable<MinigameResult>> payload, Action? whenSaved)
    {
        saves.Enqueue(() =>
        {
            MinigameResult[] record = [.. payload()];
            controller!.Save(HostOf(record), record, () =>
            {
                saves.Dequeue();
                whenSaved?.Invoke();
                if (saves.TryPeek(out var next))
                {
                    next();
                }
            });
        });
        if (saves.Count == 1)
        {
            saves.Peek()();
        }
    }

    /// <summary>A guest's game calls the player back to its city, but not one who has only looked at it.</summary>
    private long HostOf(MinigameResult[] record) => Array.Exists(record, static r => r is { id: UsedBallsKey, amount: > 0 }) ? Host : 0;
}
