using Spirefold.Engine;

namespace Spirefold;

/// <summary>A card that turns over to tell more.</summary>
public sealed class EnhancementTipViewModel : ViewModelBase
{
    private readonly CardFlip flip = new();
    private State state;

    public enum State
    {
        NORMAL = 0,

        /// <summary>The back is seen.</summary>
        TOOLTIP = 1,
    }

    /// <summary>What turns.</summary>
    [Authored] public Transform? Container { get; set; }

    /// <summary>Shows its front again when the project can be completed.</summary>
    [Authored] public bool SnapOnComplete { get; set; }

    /// <summary>Degrees a second.</summary>
    [Authored] public float FlipSpeed { get; set; } = 600;

    public State GetState
    {
        get => state;
        private set => SetProperty(ref state, value);
    }

    public void Flip() => flip.IsFlipped = !flip.IsFlipped;

    /// <summary>Turns over at once.</summary>
    public void Snap()
    {
        flip.Snap(Container);
        ShowState();
    }

    public void Complete()
    {
        if (SnapOnComplete)
        {
            flip.IsFlipped = false;
            Snap();
        }
    }

    protected override void OnStart()
    {
        Initialize(null, null);
        NotifyAllPropertiesChanged();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Snap();
    }

    protected override void OnDisable()
    {
        Snap();
        base.OnDisable();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (flip.Turn(Container, FlipSpeed * Clock.Delta))
        {
            ShowState();
        }
    }

    private void ShowState() => GetState = flip.IsBackSeen ? State.TOOLTIP : State.NORMAL;
}
