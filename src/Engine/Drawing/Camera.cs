using System.Numerics;

namespace Spirefold.Engine;

/// <summary>
/// A view of the scene along its object's z axis. All conversions use the pose of this moment.
/// Viewport points run from (0, 0) at the lower left to (1, 1); screen points are pixels of the target, y upwards;
/// the z of both is the distance in front of the camera, negative behind it.
/// </summary>
public sealed class Camera : Component
{
    private static readonly List<Camera> Live = [];

    [Authored] private readonly List<Camera> overlays = [];

    /// <summary>All enabled cameras, lowest order first, then in the order in which they were enabled.</summary>
    public static IReadOnlyList<Camera> All => Live;

    /// <summary>The first enabled camera that draws to the window.</summary>
    public static Camera? Main => Live.Find(static c => c.TargetTexture == null && c.Base is null);

    [Authored]
    public bool IsOrthographic { get; set; }

    /// <summary>Half the visible height, in tiles.</summary>
    [Authored]
    public float OrthographicSize { get; set; } = 5;

    /// <summary>Vertical, in degrees.</summary>
    [Authored]
    public float FieldOfView { get; set; } = 60;

    [Authored]
    public float NearPlane { get; set; } = 0.3f;

    [Authored]
    public float FarPlane { get; set; } = 1000;

    /// <summary>One bit for each of the 32 layers.</summary>
    [Authored]
    public int CullingMask { get; set; } = -1;

    /// <summary>The part of the target that it fills, 0..1.</summary>
    [Authored]
    public Rect ViewportRect { get; set; } = new(0, 0, 1, 1);

    [Authored]
    public ClearMode ClearMode { get; set; }

    [Authored]
    public Color BackgroundColor { get; set; } = Color.Rgb(0x4FC1D9);

    /// <summary>Fills the whole window, so that what cameras of a lower order see isn't even drawn.</summary>
    [Authored]
    public bool IsCovering { get; set; }

    /// <summary>Set while something covers the view, so that it isn't drawn for the first time in one long frame. Null draws it whole.</summary>
    public Rehearsal? Rehearsal { get; set; }

    /// <summary>Draws there instead of to the window.</summary>
    [Authored]
    public RenderTexture? TargetTexture { get; set; }

    /// <summary>Cameras with a lower order draw first.</summary>
    [Authored]
    public int Order
    {
        get;
        set
        {
            field = value;
            if (Live.Remove(this))
            {
                Enlist();
            }
        }
    }

    /// <summary>Cameras that draw on top of this one, in order, each with a fresh depth. They no longer draw by themselves.</summary>
    public IList<Camera> Overlays => overlays;

    /// <summary>The camera on top of which this one draws, if any.</summary>
    public Camera? Base
    {
        get
        {
            foreach (var camera in Live)
            {
                if (camera.overlays.Contains(this))
                {
                    return camera;
                }
            }

            return null;
        }
    }

    /// <summary>Width over height.</summary>
    public float Aspect => PixelRect.Width / PixelRect.Height;

    /// <summary>What it fills, in pixels of its target.</summary>
    public Rect PixelRect
    {
        get
        {
            var size = Target is { } target ? new Vector2(target.Width, target.Height) : new Vector2(Screen.Width, Screen.Height);
            return new Rect(
                ViewportRect.X * size.X,
                ViewportRect.Y * size.Y,
                MathF.Max(ViewportRect.Width * size.X, 1),
                MathF.Max(ViewportRect.Height * size.Y, 1));
        }
    }

    /// <summary>From world space to the camera's own, where z runs forward.</summary>
    public Matrix4x4 ViewMatrix
    {
        get
        {
            var toCamera = Quaternion.Conjugate(Transform.Rotation);
            var matrix = Matrix4x4.CreateFromQuaternion(toCamera);
            matrix.Translation = -Vector3.Transform(Transform.Position, toCamera);
            return matrix;
        }
    }

    /// <summary>From the camera's space to the graphics card's clip space, whose depth runs from -w to w.</summary>
    public Matrix4x4 ProjectionMatrix
    {
        get
        {
            var depth = FarPlane - NearPlane;
            var halfHeight = HalfHeightAt(1);
            var matrix = default(Matrix4x4);
            matrix.M11 = 1 / (halfHeight * Aspect);
            matrix.M22 = 1 / halfHeight;
            if (IsOrthographic)
            {
                matrix.M33 = 2 / depth;
                matrix.M43 = -(FarPlane + NearPlane) / depth;
                matrix.M44 = 1;
            }
            else
            {
                matrix.M33 = (FarPlane + NearPlane) / depth;
                matrix.M43 = -2 * FarPlane * NearPlane / depth;
                matrix.M34 = 1;
            }

            return matrix;
        }
    }

    /// <summary>Where it draws: null is the window.</summary>
    internal RenderTexture? Target => (Base ?? this).TargetTexture is { } texture && texture != null ? texture : null;

    /// <summary>Draws into its target texture within this call, enabled or not. Without a window nothing is drawn.</summary>
    public void Render()
    {
        if (Gpu.IsReady && Target is not null)
        {
            Pipeline.DrawOnce(this);
        }
    }

    public bool Sees(int layer) => (CullingMask & (1 << layer)) != 0;

    public Vector3 WorldToViewport(Vector3 world)
    {
        var point = Vector3.Transform(world, ViewMatrix);
        // In the camera's own plane no direction is right; any finite one will do.
        var distance = MathF.Abs(point.Z) < 1e-6f ? 1e-6f : point.Z;
        var halfHeight = HalfHeightAt(distance);
        return new Vector3(
            0.5f + (point.X / (2 * halfHeight * Aspect)),
            0.5f + (point.Y / (2 * halfHeight)),
            point.Z);
    }

    public Vector3 ViewportToWorld(Vector3 viewport)
    {
        var height = 2 * HalfHeightAt(viewport.Z);
        var local = new Vector3((viewport.X - 0.5f) * height * Aspect, (viewport.Y - 0.5f) * height, viewport.Z);
        return Transform.Position + Vector3.Transform(local, Transform.Rotation);
    }

    public Vector3 WorldToScreen(Vector3 world) => ViewportToScreen(WorldToViewport(world));

    public Vector3 ScreenToWorld(Vector3 screen) => ViewportToWorld(ScreenToViewport(screen));

    public Vector3 ViewportToScreen(Vector3 viewport)
    {
        var pixels = PixelRect;
        return new Vector3(pixels.X + (viewport.X * pixels.Width), pixels.Y + (viewport.Y * pixels.Height), viewport.Z);
    }

    public Vector3 ScreenToViewport(Vector3 screen)
    {
        var pixels = PixelRect;
        return new Vector3((screen.X - pixels.X) / pixels.Width, (screen.Y - pixels.Y) / pixels.Height, screen.Z);
    }

    public Ray ViewportRay(Vector2 viewport)
    {
        var near = ViewportToWorld(new Vector3(viewport, NearPlane));
        var far = ViewportToWorld(new Vector3(viewport, NearPlane + 1));
        return new Ray(near, Vector3.Normalize(far - near));
    }

    public Ray ScreenRay(Vector2 screen)
    {
        var viewport = ScreenToViewport(new Vector3(screen, 0));
        return ViewportRay(new Vector2(viewport.X, viewport.Y));
    }

    protected override void OnEnable() => Enlist();

    protected override void OnDisable() => Live.Remove(this);

    private void Enlist()
    {
        var index = Live.FindIndex(c => c.Order > Order);
        Live.Insert(index < 0 ? Live.Count : index, this);
    }

    private float HalfHeightAt(float distance) =>
        IsOrthographic ? OrthographicSize : distance * MathF.Tan(FieldOfView * MathF.PI / 360);
}
