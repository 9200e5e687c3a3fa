using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using System.Text;
using Spirefold.Engine;

namespace Spirefold;

public static partial class GameHelper
{
    /// <summary>A new empty object on its parent's place and layer.</summary>
    public static SceneObject AddChild(SceneObject? parent)
    {
        var child = new SceneObject(parent: parent);
        if (parent != null)
        {
            child.Layer = parent.Layer;
        }

        return child;
    }

    /// <summary>An instance of the template on its parent's place. The layer reaches its root only: what lies below keeps its own.</summary>
    [return: NotNullIfNotNull(nameof(template))]
    public static SceneObject? AddChild(SceneObject? parent, SceneObject? template, bool inheritLayer = true)
    {
        if (template == null)
        {
            return null;
        }

        var child = template.Instantiate();
        if (parent != null)
        {
            child.Transform.SetParent(parent.Transform, keepWorldPose: false);
            Reset(child.Transform);
            child.Layer = inheritLayer ? parent.Layer : child.Layer;
        }

        return child;
    }

    public static T? AddChild<T>(SceneObject? parent, SceneObject? template)
        where T : Component => AddChild(parent, template)?.Get<T>();

    public static T? AddChild<T>(SceneObject? parent, T? template)
        where T : Component => template == null ? null : AddChild<T>(parent, template.SceneObject);

    /// <summary>A rectangle goes to the place that its anchors give it.</summary>
    public static void Reset(Transform t)
    {
        if (t is CanvasRect rect)
        {
            rect.AnchoredPosition = Vector2.Zero;
            rect.LocalPosition = rect.LocalPosition with { Z = 0 };
            rect.LocalRotation = Quaternion.Identity;
            rect.LocalScale = Vector3.One;
        }
        else
        {
            t.ResetLocal();
        }
    }

    public static void SetParentAndReset(SceneObject? go, SceneObject? parent)
    {
        if (go != null && parent != null)
        {
            go.Transform.SetParent(parent.Transform, keepWorldPose: false);
            Reset(go.Transform);
            go.Layer = parent.Layer;
        }
    }

    /// <summary>They are gone at once for who counts them; their end comes with that of the frame.</summary>
    public static void RemoveAllChildren(SceneObject go)
    {
        while (go.Transform.Children is [var child, ..])
        {
            child.SetParent(null);
            child.SceneObject.Destroy();
        }
    }

    /// <param name="go">Set with everything below it.</param>
    /// <param name="layer">0..31.</param>
    /// <param name="shouldChangeCullingMask">Cameras among them that see layer 0 see the new one in its place.</param>
    public static void SetLayer(SceneObject go, int layer, bool shouldChangeCullingMask = false)
    {
        go.SetLayerBelow(layer);
        foreach (var camera in shouldChangeCullingMask ? go.GetAllBelow<Camera>(includeInactive: true) : [])
        {
            if (camera.Sees(0))
            {
                camera.CullingMask = (camera.CullingMask & ~1) | (1 << layer);
            }
        }
    }

    /// <summary>From now on nothing below it can be touched.</summary>
    public static void TakeNoTouch(SceneObject go)
    {
        foreach (var collider in go.GetAllBelow<BoxCollider>(includeInactive: true))
        {
            collider.Enabled = false;
        }
    }

    /// <summary>Takes over the local place, also between a rectangle and a plain object.</summary>
    public static void MatchLocal(Transform t, Transform other)
    {
        switch (t, other)
        {
            case (CanvasRect rect, CanvasRect otherRect):
                rect.AnchoredPosition = otherRect.AnchoredPosition;
                break;
            case (CanvasRect rect, _):
                rect.AnchoredPosition = new Vector2(other.LocalPosition.X, other.LocalPosition.Y);
                break;
            case (_, CanvasRect otherRect):
                t.LocalPosition = new Vector3(otherRect.AnchoredPosition, 0);
                break;
            default:
                t.LocalPosition = other.LocalPosition;
                break;
        }

        t.LocalRotation = other.LocalRotation;
        t.LocalScale = other.LocalScale;
    }

    public static void MatchWorld(Transform t, Transform other)
    {
        t.Position = other.Position;
        t.Rotation = other.Rotation;
        t.LocalScale = Vector3.One;
        t.LocalScale = other.WorldScale / t.WorldScale;
    }

    /// <param name="t">What is placed.</param>
    /// <param name="position">In the world.</param>
    /// <param name="rotation">The direction to look in; zero looks straight ahead.</param>
    public static void SetPositionAndLookAtRotation(Transform t, Vector3 position, Vector3 rotation)
    {
        t.Position = position;
        t.Rotation = rotation == Vector3.Zero ? Quaternion.Identity : Angles.LookRotation(rotation);
    }

    /// <summary>Strictly above it.</summary>
    public static bool IsParentOf(Transform parent, Transform possibleChild) => possibleChild.Parent is { } above && IsAncestor(parent, above);

    /// <summary>The same object, or above it.</summary>
    public static bool IsAncestor(Transform ancestor, Transform test)
    {
        for (var at = test; at is not null; at = at.Parent)
        {
            if (at == ancestor)
            {
                return true;
            }
        }

        return false;
    }

    public static T? FindInParents<T>(SceneObject? go)
        where T : class => go == null ? null : go.GetAbove<T>();

    public static T? GetComponentInParents<T>(Transform? t)
        where T : class => FindInParents<T>(t?.SceneObject);

    /// <summary>A child by name or path, or else the first of that name at any depth.</summary>
    public static SceneObject? FindInChildren(SceneObject? sceneObject, string name)
    {
        if (sceneObject == null)
        {
            return null;
        }

        return sceneObject.Find(name)
            ?? sceneObject.Transform.Children.Select(c => FindInChildren(c.SceneObject, name)).FirstOrDefault(static found => found is not null);
    }

    public static Camera? FindCameraForLayer(int layer) => FindCameraForLayer(layer, Camera.All);

    public static Camera? FindCameraForLayer(int layer, IEnumerable<Camera> cameras) => cameras.FirstOrDefault(c => c.Sees(layer));

    /// <summary>An active object by name, or by a path that ends in it. The name may be the beginning only when it stands in a path.</summary>
    public static SceneObject? FindObjectByName(string sceneObjectName, bool startsWith = false) =>
        sceneObjectName.Contains('/')
            ? FindObjectsByName(sceneObjectName, startsWith).FirstOrDefault()
            : Scenes.FindObject(sceneObjectName);

    public static IEnumerable<SceneObject> FindObjectsByName(string sceneObjectName, bool startsWith = false) =>
        startsWith
            ? Scenes.FindComponents<Transform>().Select(static t => t.SceneObject).Where(o => IsValidPath(o, sceneObjectName, startsWith))
            : Scenes.FindObjects(sceneObjectName);

    /// <summary>Whether the object is called so and its parents as the path says. A clone answers to its template's name.</summary>
    public static bool IsValidPath(SceneObject candidate, string elementName, bool startsWith)
    {
        var names = elementName.Split('/');
        if (!(startsWith ? candidate.Name.StartsWith(names[^1], StringComparison.Ordinal) : candidate.IsCalled(names[^1])))
        {
            return false;
        }

        var at = candidate.Transform;
        foreach (var name in names[..^1].Reverse())
        {
            at = at.Parent;
            if (at is null || !at.SceneObject.IsCalled(name))
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>The object's path from its root, as in "/city/house/door".</summary>
    public static StringBuilder TraceSource(Transform transform, StringBuilder? message = null)
    {
        message = transform.Parent is { } parent ? TraceSource(parent, message) : message ?? new StringBuilder();
        return message.Append('/').Append(transform.SceneObject.Name);
    }

    /// <summary>Nothing of it is seen or moves any more.</summary>
    public static void DisableGraphics(SceneObject? go)
    {
        if (go != null)
        {
            go.GetAllBelow<Animator>(includeInactive: true).ForEach(static a => a.Enabled = false);
            go.GetAllBelow<Renderer>(includeInactive: true).ForEach(static r => r.Enabled = false);
        }
    }

    public static void SetEffectColor(SceneObject? go, Color color)
    {
        if (go == null)
        {
            return;
        }

        go.GetAllBelow<ParticleSystem>().ForEach(p => p.StartColor = color);
        foreach (var trail in go.GetAllBelow<TrailRenderer>())
        {
            trail.Clear();
            (trail.StartColor, trail.EndColor) = (color, color);
        }
    }
}
