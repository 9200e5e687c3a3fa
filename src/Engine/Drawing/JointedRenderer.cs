using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Draws a figure: a mesh whose parts each move with one joint, an object below this one.</summary>
public sealed class JointedRenderer : Renderer
{
    [Authored] private Transform[] joints = [];
    [Authored] private Matrix4x4[] fromRest = [];
    private int row = -1;

    [Authored]
    public Mesh? Mesh
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>By the numbers that the mesh was built with. They are taken to stand at rest, as the mesh was built, when they are assigned.</summary>
    public IReadOnlyList<Transform> Joints
    {
        get => joints;
        set
        {
            if (value.Count > RenderScene.JointLimit)
            {
                throw new ArgumentException($"{value.Count} joints; a figure has at most {RenderScene.JointLimit}.");
            }

            joints = [.. value];
            fromRest = Array.ConvertAll(joints, j => Matrix4x4.Invert(j.WorldMatrix, out var inverse) ? Transform.WorldMatrix * inverse : Matrix4x4.Identity);
        }
    }

    /// <summary>Wide enough for every pose: as if all of the figure went along with each joint.</summary>
    public override Bounds Bounds
    {
        get
        {
            var all = base.Bounds;
            for (var i = 0; i < joints.Length; i++)
            {
                all = all.Including(DrawnBounds.Transform(fromRest[i] * joints[i].WorldMatrix));
            }

            return all;
        }
    }

    internal override Mesh? DrawnMesh => joints.Length > 0 ? Mesh : null;

    internal override int JointRow => row;

    /// <summary>Sends the joints' places to the graphics card.</summary>
    internal override void FollowPose()
    {
        if (row < 0)
        {
            return;
        }

        var texels = RenderScene.Joints.Row(row);
        for (var i = 0; i < joints.Length; i++)
        {
            var m = fromRest[i] * joints[i].WorldMatrix;
            texels[i * 3] = new Vector4(m.M11, m.M21, m.M31, m.M41);
            texels[(i * 3) + 1] = new Vector4(m.M12, m.M22, m.M32, m.M42);
            texels[(i * 3) + 2] = new Vector4(m.M13, m.M23, m.M33, m.M43);
        }
    }

    protected override void OnEnable()
    {
        row = RenderScene.Joints.Take();
        base.OnEnable();
        foreach (var joint in joints)
        {
            joint.Moved += NoteMove;
        }
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        foreach (var joint in joints)
        {
            joint.Moved -= NoteMove;
        }

        RenderScene.Joints.Return(row);
        row = -1;
    }
}
