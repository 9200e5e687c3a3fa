using Spirefold.Engine;

namespace Quarn.Core.EngineUtil;

/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public static class SceneObjectUtil
{
    /// <summary>Visits the object and everything below it, parents before children.</summary>
    public static void RecurseSceneObjects(SceneObject sceneObject, Action<SceneObject> action)
    {
        action(sceneObject);
        foreach (var child in sceneObject.Transform.Children)
        {
            RecurseSceneObjects(child.SceneObject, action);
        }
    }

    /// <summary>Appends the components of the object and of everything below it, also of inactive objects.</summary>
    public static void GetComponentsInChildren<T>(Transform transform, List<T> result)
        where T : class => result.AddRange(transform.SceneObject.GetAllBelow<T>(includeInactive: true));
}
