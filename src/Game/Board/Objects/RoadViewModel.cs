using Spirefold.Engine;

namespace Spirefold;

/// <summary>A piece of road. It glows as a part of a way that is shown.</summary>
public sealed class RoadViewModel : ViewModelBase
{
    public const int MaxGlow = 5;

    private const float BrightestGlow = 0.5f;

    private State state;
    private int glowLevel;

    public enum State
    {
        NORMAL = 0,
        GLOW = 1,
    }

    /// <summary>Where the end of a glowing way is put.</summary>
    [Authored]
    public Transform? GlowTerminatorAnchor { get; set; }

    /// <summary>Which piece it is: the sides on which the road goes on.</summary>
    public int RoadPoolIndex { get; set; } = -1;

    public State GetState => state;

    public int GetGlowLevel => glowLevel;

    /// <summary>Below 1 it doesn't glow.</summary>
    public void SetGlowLevel(int level)
    {
        state = level < 1 ? State.NORMAL : State.GLOW;
        glowLevel = level < 1 ? glowLevel : level;
        Animations.Flash(SceneObject.GetAllBelow<MeshRenderer>(includeInactive: true), BrightestGlow * Math.Clamp(level, 0, MaxGlow) / MaxGlow);
        NotifyPropertyChanged(nameof(GetState));
        NotifyPropertyChanged(nameof(GetGlowLevel));
    }

    protected override void OnStart()
    {
        Initialize(null, null);
        NotifyPropertyChanged(nameof(GetState));
    }
}
