using System.Numerics;

namespace Spirefold.Engine;

/// <summary>
/// Builds low-poly models: solids with flat faces, in the order in which one would stack wooden blocks.
/// A kit is a place to build at. <see cref="At"/>, <see cref="Turned"/> and their like give another place in the same model.
/// Solids stand on the place's ground and are centred on it; the front of a building looks towards -z.
/// </summary>
/// <example>
/// A house:
/// <code>
/// var kit = new MeshKit();
/// kit.Box(0.84f, 0.03f, 0.84f, 0xD9D4C7);
/// var walls = kit.At(y: 0.03f).Box(0.6f, 0.34f, 0.5f, 0xFFF4E0);
/// walls.Sides(s => s.Windows(2));
/// walls.Front.Door(0xB5485D);
/// walls.Gable(0.24f, 0xE2604A);
/// kit.At(0.16f, 0.45f, 0.08f).Chimney(0.2f, 0xB5785D);
/// return kit.ToMesh("House");
/// </code>
/// </example>
public sealed partial class MeshKit
{
    private readonly MeshDraft draft;
    private readonly Matrix4x4 place;
    private readonly int slot;
    private readonly byte joint;
    private readonly FaceUse use = FaceUse.Always;

    public MeshKit()
    {
        draft = new MeshDraft();
        place = Matrix4x4.Identity;
    }

    private MeshKit(MeshKit other, Matrix4x4? place = null, int? slot = null, byte? joint = null, FaceUse? use = null)
    {
        draft = other.draft;
        this.place = place ?? other.place;
        this.slot = slot ?? other.slot;
        this.joint = joint ?? other.joint;
        this.use = use ?? other.use;
    }

    /// <summary>What is built there is left out when the model is drawn small.</summary>
    public MeshKit Detail => new(this, use: FaceUse.Near);

    /// <summary>What is built there is seen only when the model is drawn small: plain shapes in place of details.</summary>
    public MeshKit Distant => new(this, use: FaceUse.Distant);

    /// <summary>What is built there only takes light from the rest: for what will stand next to the model.</summary>
    public MeshKit Unseen => new(this, use: FaceUse.Never);

    public MeshKit At(float x = 0, float y = 0, float z = 0) => At(new Vector3(x, y, z));

    public MeshKit At(Vector3 offset) => Moved(Matrix4x4.CreateTranslation(offset));

    /// <summary>Turned about the vertical, in degrees; positive turns the front from -z towards -x.</summary>
    public MeshKit Turned(float degrees) => Moved(Matrix4x4.CreateRotationY(degrees * MathF.PI / 180));

    /// <summary>Turned about x, y and z, in degrees.</summary>
    public MeshKit Tilted(float x, float y = 0, float z = 0) => Moved(Matrix4x4.CreateFromQuaternion(Angles.FromEuler(x, y, z)));

    public MeshKit Scaled(float factor) => Scaled(factor, factor, factor);

    public MeshKit Scaled(float x, float y, float z) => Moved(Matrix4x4.CreateScale(x, y, z));

    /// <summary>For the renderer's material of that number.</summary>
    public MeshKit Slot(int number) => new(this, slot: number);

    /// <summary>Moves with that joint of a figure.</summary>
    public MeshKit Joint(int number) => new(this, joint: (byte)number);

    /// <summary>Adds all that another kit has built, from its ground on.</summary>
    /// <param name="repaint">What to paint each face with, by what it was painted with.</param>
    public MeshKit Add(MeshKit other, Func<Paint, Paint>? repaint = null)
    {
        foreach (var face in other.draft.Faces.ToArray())
        {
            var seen = use & face.Use;
            if (seen == FaceUse.Never && use != FaceUse.Never && face.Use != FaceUse.Never)
            {
                continue;
            }

            var points = other.draft.Points.GetRange(face.First, face.Count).ToArray();
            new MeshKit(this, slot: slot + face.Slot, joint: Math.Max(joint, face.Joint), use: seen).Face(repaint?.Invoke(face.Paint) ?? face.Paint, points);
        }

        return this;
    }

    /// <summary>A flat face through convex points, clockwise as one looks at it.</summary>
    public void Face(Paint paint, params ReadOnlySpan<Vector3> points)
    {
        var first = draft.Points.Count;
        foreach (var point in points)
        {
            draft.Points.Add(Vector3.Transform(point, place));
        }

        var normal = Vector3.Zero;
        for (var i = 1; i + 1 < points.Length; i++)
        {
            normal += Vector3.Cross(draft.Points[first + i] - draft.Points[first], draft.Points[first + i + 1] - draft.Points[first]);
        }

        if (normal.LengthSquared() < 1e-14f)
        {
            draft.Points.RemoveRange(first, points.Length);
            return;
        }

        if (place.GetDeterminant() < 0)
        {
            draft.Points.Reverse(first, points.Length);
            normal = -normal;
        }

        draft.Faces.Add(new DraftFace(first, points.Length, Vector3.Normalize(normal), paint, slot, joint, use));
    }

    /// <summary>The finished model, with soft shade baked into its corners.</summary>
    /// <param name="onGround">Whether the ground takes light away from below; not so for what flies.</param>
    public Mesh ToMesh(string name, bool onGround = true) => MeshBake.Run(draft, name, onGround);

    private MeshKit Moved(Matrix4x4 by) => new(this, place: by * place);
}
