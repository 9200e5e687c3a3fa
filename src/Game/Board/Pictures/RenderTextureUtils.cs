using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Pictures of the scene that are drawn on demand, and what a scene needs to look the same in each.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public static class RenderTextureUtils
{
    public const string DefaultRenderTextureCameraName = "RenderTextureCamera";

    private const int _maxTextureSize = 4096;

    /// <summary>Has a unit quad before an orthographic camera fill the screen.</summary>
    public static void ScaleQuadToScreenSize(Camera camera, Transform quad)
    {
        var height = 2 * camera.OrthographicSize;
        quad.LocalScale = new Vector3(height * ((float)Screen.Width / Screen.Height), height, 1);
    }

    /// <summary>What the camera sees now, in the shape of the screen and at most 4096 pixels long. It stays the active target.</summary>
    public static RenderTexture CreateRenderTexture(Camera camera)
    {
        var reduction = (float)Math.Max(_maxTextureSize, Math.Max(Screen.Width, Screen.Height)) / _maxTextureSize;
        var texture = new RenderTexture((int)(Screen.Width / reduction), (int)(Screen.Height / reduction));
        var (target, wasActive) = (camera.TargetTexture, camera.SceneObject.Active);
        camera.TargetTexture = RenderTexture.Active = texture;
        camera.SceneObject.Active = true;
        camera.Render();
        camera.SceneObject.Active = wasActive;
        camera.TargetTexture = target;
        return texture;
    }

    /// <summary>Brings every effect below the root to the same moment, which looks the same each time.</summary>
    public static void RestartParticleSystems(SceneObject root, float simulateSeconds)
    {
        foreach (var particles in root.GetAllBelow<ParticleSystem>())
        {
            if (particles.EmitsByItself && particles.SceneObject.ActiveInHierarchy)
            {
                particles.Stop();
                particles.Clear();
                particles.Seed = 0;
                particles.Play();
                particles.Simulate(simulateSeconds, withChildren: true, restart: true);
            }
        }
    }

    /// <summary>The transform itself, or the first of that name below it, each branch to its end before the next.</summary>
    public static Transform? FindByName(Transform transform, string name)
    {
        if (transform.Name == name)
        {
            return transform;
        }

        foreach (var child in transform.Children)
        {
            if (FindByName(child, name) is { } found)
            {
                return found;
            }
        }

        return null;
    }
}
