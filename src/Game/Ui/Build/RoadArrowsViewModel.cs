using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Arrows round the tile where a finger paints roads. They point where the road can go on.</summary>
public sealed class RoadArrowsViewModel : ViewModelBase
{
    // In tiles, from the middle.
    private const float Distance = 0.85f;

    private static readonly Vector3[] Ways = [Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ];

    private State state;

    public enum State
    {
        NONE = 0,
        ALL = 1,
        X = 2,
        Z = 3,
    }

    /// <summary>Each points to the right. The first two lie along the board's x, the others along its z.</summary>
    [Authored] public Transform[] Arrows { get; set; } = [];

    /// <summary>On the ground, in the middle of the tile.</summary>
    public Vector3 ToolAnchor { get; set; }

    public State GetState => state;

    public bool ShowsX => state is State.ALL or State.X;

    public bool ShowsZ => state is State.ALL or State.Z;

    public void SetState(State value)
    {
        if (SetProperty(ref state, value, nameof(GetState)))
        {
            NotifyPropertyChanged(nameof(ShowsX));
            NotifyPropertyChanged(nameof(ShowsZ));
        }
    }

    protected override void OnStart()
    {
        Initialize(null, null);
        NotifyAllPropertiesChanged();
    }

    // The camera may move on at the edge of the screen.
    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        if (state == State.NONE)
        {
            return;
        }

        var ui = UIContext.Instance;
        var middle = ui.GroundToCanvas(ToolAnchor);
        for (var i = 0; i < Arrows.Length; i++)
        {
            var place = ui.GroundToCanvas(ToolAnchor + (Ways[i] * Distance));
            var way = place - middle;
            Arrows[i].Position = place;
            Arrows[i].LocalEulerAngles = new Vector3(0, 0, float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)));
        }
    }
}
