using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A card that turns over to tell more.</summary>
public sealed class EnhancementTipViewModel : ViewModelBase
{
    private const float Turned = 180;

    private State state;
    private bool flipped;
    private float rotx;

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

    private float Target => flipped ? Turned : 0;

    public void Flip() => flipped = !flipped;

    /// <summary>Turns over at once.</summary>
    public void Snap() => Show(Target);

    public void Complete()
    {
        if (SnapOnComplete)
        {
            flipped = false;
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
        if (rotx != Target)
        {
            var most = FlipSpeed * Clock.Delta;
            Show(rotx + Math.Clamp(Target - rotx, -most, most));
        }
    }

    private void Show(float angle)
    {
        rotx = angle;
        Container?.LocalEulerAngles = new Vector3(rotx, 0, 0);
        GetState = rotx > Turned / 2 ? State.TOOLTIP : State.NORMAL;
    }
}
