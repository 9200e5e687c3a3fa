using Spirefold.Engine;

namespace Spirefold;

/// <summary>A tab of the friends' panel with a list of players. It follows what it shows only while it is seen.</summary>
public abstract class PlayerListViewModel : ViewModelBase
{
    private bool isStale;

    /// <summary>Gets a row for each player.</summary>
    [Authored] public CanvasRect? ChatContent { get; set; }

    /// <summary>What a row is made of.</summary>
    [Authored] public SceneObject? RowTemplate { get; set; }

    private protected Subscriptions Subscriptions { get; } = new();

    protected static PlayerNameCache Players => PlayerNameCache.Instance;

    protected static long LocalPlayer => LocalPlayerInfo.Instance.Pid.Value.Value;

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        base.Initialize(parent, models);
        Restart();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Restart();
    }

    protected override void OnDisable()
    {
        Subscriptions.Dispose();
        base.OnDisable();
    }

    protected override void OnDestroy()
    {
        Subscriptions.Dispose();
        base.OnDestroy();
    }

    // Players load one after the other: what changes together is shown together.
    protected override void OnLateUpdate()
    {
        if (isStale)
        {
            isStale = false;
            SpawnContents();
        }
    }

    /// <summary>Begins to listen, through <see cref="Subscriptions"/>.</summary>
    protected abstract void Follow();

    protected abstract void SpawnContents();

    protected void Refresh() => isStale = true;

    protected void ClearRows()
    {
        if (ChatContent is { } content)
        {
            // Out of the layout at once, though their end comes with that of the frame.
            foreach (var row in content.Children.ToArray())
            {
                row.SetParent(null);
                row.SceneObject.Destroy();
            }
        }
    }

    protected void SpawnRow(ChatMessage message, Contest? contest = null)
    {
        if (GameHelper.AddChild(ChatContent?.SceneObject, RowTemplate)?.Get<ChatMessageViewModel>() is { } row)
        {
            row.contest = contest;
            row.Initialize(this, message);
        }
    }

    protected void HandleMinigameRollOver()
    {
        foreach (var row in SceneObject.GetAllBelow<ChatMessageViewModel>())
        {
            row.MinigameDataChanged();
        }
    }

    private void Restart()
    {
        Subscriptions.Dispose();
        if (IsInitialized && IsActiveAndEnabled)
        {
            var games = ModelRoot.Instance.MinigameSystem;
            Subscriptions.Add(() => games.OnMinigameRollOver += HandleMinigameRollOver, () => games.OnMinigameRollOver -= HandleMinigameRollOver);
            Follow();
            SpawnContents();
        }
    }
}
