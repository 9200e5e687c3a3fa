namespace Spirefold.Engine;

/// <summary>The whole scene: searches over all roots, in the order of the hierarchy.</summary>
public static class Scenes
{
    /// <summary>The first active object of that name or path; see <see cref="FindObjects"/>.</summary>
    public static SceneObject? FindObject(string path) => FindObjects(path).FirstOrDefault();

    /// <summary>
    /// Active objects by name, at any depth. In a path "a/b/c" the object is c, its parent b, and b's parent a.
    /// "Name(Clone)" answers to "Name".
    /// </summary>
    public static IEnumerable<SceneObject> FindObjects(string path)
    {
        var names = path.Split('/');
        return Walk(SceneGraph.Roots).Where(o => Matches(o, names));
    }

    /// <summary>All components of a class or interface.</summary>
    public static List<T> FindComponents<T>(bool includeInactive = false)
        where T : class
    {
        MainThread.Require();
        var found = new List<T>();
        foreach (var root in SceneGraph.Roots)
        {
            root.SceneObject.CollectBelow(found, includeInactive);
        }

        return found;
    }

    private static IEnumerable<SceneObject> Walk(IReadOnlyList<Transform> siblings)
    {
        // By index: the caller may change the scene between two results.
        for (var i = 0; i < siblings.Count; i++)
        {
            var at = siblings[i].SceneObject;
            if (at.IsDestroyed || !at.ActiveInHierarchy)
            {
                continue;
            }

            yield return at;
            foreach (var below in Walk(at.Transform.Children))
            {
                yield return below;
            }
        }
    }

    private static bool Matches(SceneObject found, string[] names)
    {
        Transform? at = found.Transform;
        for (var i = names.Length - 1; i >= 0; i--, at = at.Parent)
        {
            if (at is null || !at.SceneObject.IsCalled(names[i]))
            {
                return false;
            }
        }

        return true;
    }
}
