using Spirefold.Engine;

namespace Spirefold;

// Marks that the system's templates may carry on the board. Nothing reads them.

/// <summary>How far above the ground a ghosted house was scaled from. Ours grows where it stands.</summary>
public sealed class ReferenceForScaleRootOnGhosts : Component
{
    [Authored] public float PosOffsetForY { get; set; } = 0.25f;
}

/// <summary>The camera whose picture has fewer pixels. Ours is the whole view: see <see cref="CameraRTController"/>.</summary>
public sealed class RenderTargetCamera : Component
{
    private static readonly PerHost<RenderTargetCamera?> Current = new();

    public static RenderTargetCamera? Instance => Current.Value;

    protected override void OnAwake() => Current.Value = this;
}
