using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A mark on the ground below a building: whether it can stand there, or whom it reaches.</summary>
public sealed class StorageFootprintViewModel : ViewModelBase
{
    private static readonly int AreaId = ShaderProperty.Id("_FootprintScaleAndOffset");
    private static readonly int ColorId = ShaderProperty.Id("_Color");

    private State state = State.AOE;
    private List<MeshRenderer>? renderers;
    private (Vector3 Place, Vector3 Scale, Color Color)? shown;

    public enum State
    {
        GOOD = 0,
        BAD = 1,

        /// <summary>The reach of what the building does to others.</summary>
        AOE = 2,
    }

    [Authored] public Color GoodColor { get; set; } = Color.White;

    [Authored] public Color BadColor { get; set; } = Color.White;

    [Authored] public Color ReachColor { get; set; } = Color.White;

    public State GetState => state;

    public void SetState(State value)
    {
        SetProperty(ref state, value, nameof(GetState));
        Refresh();
    }

    /// <summary>Marks are drawn with round corners, so they have to know where they are, and how large.</summary>
    public void Refresh()
    {
        var color = state switch
        {
            State.GOOD => GoodColor,
            State.BAD => BadColor,
            _ => ReachColor,
        };
        var (place, scale) = (Transform.Position, Transform.LocalScale);
        if (shown == (place, scale, color))
        {
            return;
        }

        shown = (place, scale, color);
        foreach (var renderer in renderers ??= SceneObject.GetAllBelow<MeshRenderer>(includeInactive: true))
        {
            renderer.Write(new Vector4(place.X, place.Z, scale.X, scale.Z), static (block, area) => block.SetVector(AreaId, area));
            renderer.Write(color, static (block, color) => block.SetColor(ColorId, color));
        }
    }
}
