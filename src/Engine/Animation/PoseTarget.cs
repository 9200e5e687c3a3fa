using System.Numerics;

namespace Spirefold.Engine;

/// <summary>One object that clips move, with the place that it rests in.</summary>
internal sealed class PoseTarget
{
    private const int Place = 0b111;
    private const int Turn = Place << (int)AnimatedValue.Pitch;
    private const int Size = Place << (int)AnimatedValue.ScaleX;

    private static readonly int FadeId = ShaderProperty.Id("_Fade");
    private static readonly PropertyBlock Block = new();

    private readonly SceneObject target;
    private readonly Vector3 position;
    private readonly Quaternion rotation;
    private readonly Vector3 scale;
    private int changes;

    public PoseTarget(SceneObject target)
    {
        this.target = target;
        position = target.Transform is CanvasRect rect ? new Vector3(rect.AnchoredPosition, 0) : target.Transform.LocalPosition;
        rotation = target.Transform.LocalRotation;
        scale = target.Transform.LocalScale;
    }

    public void Note(int value) => changes |= 1 << value;

    public void Apply(ReadOnlySpan<float> values)
    {
        if (changes == 0 || target.IsDestroyed)
        {
            return;
        }

        var transform = target.Transform;
        if ((changes & Place) != 0)
        {
            Move(transform, position + new Vector3(values));
        }

        if ((changes & Turn) != 0)
        {
            transform.LocalRotation = rotation * Angles.FromEuler(new Vector3(values[(int)AnimatedValue.Pitch..]));
        }

        if ((changes & Size) != 0)
        {
            transform.LocalScale = scale * new Vector3(values[(int)AnimatedValue.ScaleX..]);
        }

        if (Has(AnimatedValue.Active))
        {
            target.Active = values[(int)AnimatedValue.Active] >= 0.5f;
        }

        if (Has(AnimatedValue.Alpha) && target.Get<CanvasGroup>() is { } group)
        {
            group.Alpha = values[(int)AnimatedValue.Alpha];
        }

        if (Has(AnimatedValue.Fade) && target.Get<Renderer>() is { } renderer)
        {
            renderer.GetBlock(Block);
            Block.SetFloat(FadeId, values[(int)AnimatedValue.Fade]);
            renderer.SetBlock(Block);
        }

        changes = 0;
    }

    private static void Move(Transform transform, Vector3 place)
    {
        if (transform is CanvasRect rect)
        {
            rect.AnchoredPosition = new Vector2(place.X, place.Y);
        }
        else
        {
            transform.LocalPosition = place;
        }
    }

    private bool Has(AnimatedValue value) => (changes & (1 << (int)value)) != 0;
}
