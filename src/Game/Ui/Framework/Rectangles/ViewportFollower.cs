using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Keeps its object over another one that a different camera may draw. Its owner calls <see cref="UpdatePosition"/> each frame.</summary>
public class ViewportFollower : Component
{
    private Camera? theirCamera;
    private Camera? myCamera;

    public SceneObject? target { get; set; }

    /// <summary>Added in the target's world.</summary>
    public Vector3 theirOffset { get; set; }

    /// <summary>Added in the follower's own.</summary>
    public Vector3 myOffset { get; set; }

    /// <summary>The camera that draws an object; parts of a canvas are drawn with it.</summary>
    public static Camera? FindCamera(SceneObject? go)
    {
        if (go == null)
        {
            return null;
        }

        var layer = go.Transform is CanvasRect { Canvas: { } canvas } ? canvas.SceneObject.Layer : go.Layer;
        return UIContext.Instance.UICamera is { } camera && camera != null && camera.Sees(layer) ? camera : GameHelper.FindCameraForLayer(layer);
    }

    /// <summary>False, and nothing moved, without a target or a camera that draws it.</summary>
    public virtual bool UpdatePosition()
    {
        if (target == null)
        {
            theirCamera = null;
            return false;
        }

        CacheCameras();
        if (myCamera == null || theirCamera == null)
        {
            return false;
        }

        var point = target.Transform.Position + theirOffset;
        if (myCamera == theirCamera)
        {
            Transform.Position = point + myOffset;
            return true;
        }

        Transform.Position = myCamera.ViewportToWorld(theirCamera.WorldToViewport(point)) + myOffset;
        if (myCamera.IsOrthographic)
        {
            Transform.LocalPosition = Transform.LocalPosition with { Z = 0 };
        }

        return true;
    }

    public void CacheCameras()
    {
        myCamera = Draws(myCamera, SceneObject) ? myCamera : CacheMyCamera();
        theirCamera = Draws(theirCamera, target) ? theirCamera : CacheTheirCamera();
    }

    protected virtual Camera? CacheMyCamera() => FindCamera(SceneObject);

    protected virtual Camera? CacheTheirCamera() => FindCamera(target);

    private static bool Draws(Camera? camera, SceneObject? go) => camera != null && go != null && camera.Sees(go.Layer);
}
