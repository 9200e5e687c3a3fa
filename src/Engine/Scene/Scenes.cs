namespace Spirefold.Engine;

/// <summary>Loads scenes by name, and searches over everything in them, in the order of the hierarchy.</summary>
public static class Scenes
{
    private static readonly List<Scene> Loaded = [];
    private static List<SceneOperation> asked = [];

    /// <summary>
    /// Makes the scene's objects late in this frame: created and awake then, started before the frame is drawn.
    /// Unless it is additive, every root that does not survive loads is destroyed before.
    /// </summary>
    public static AsyncOperation Load(string name, bool additive = false) => Ask(() => LoadNow(name, additive));

    /// <summary>Destroys what loading the scene has made, late in this frame. The scene that was loaded last goes first.</summary>
    public static AsyncOperation Unload(string name) => Ask(() => UnloadNow(name));

    /// <summary>The scene of that name that was loaded last, or null when there is none.</summary>
    public static Scene? Get(string name) => Loaded.FindLast(s => s.Name == name);

    /// <summary>The first active object of that name or path; see <see cref="FindObjects"/>. One of exactly that name comes before clones.</summary>
    public static SceneObject? FindObject(string path) => FindObjects(path).FirstOrDefault(o => o.Name == path) ?? FindObjects(path).FirstOrDefault();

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

    internal static void RunAsked()
    {
        while (asked.Count > 0)
        {
            var now = asked;
            asked = [];
            now.ForEach(static o => o.Run());
        }
    }

    internal static void Forget()
    {
        Loaded.Clear();
        asked.Clear();
    }

    private static SceneOperation Ask(Action work)
    {
        MainThread.Require();
        var operation = new SceneOperation(work);
        asked.Add(operation);
        return operation;
    }

    private static void LoadNow(string name, bool additive)
    {
        if (BuiltInAssets.Load<SceneAsset>(name) is not { } asset)
        {
            EngineConsole.Error($"There is no scene {name}.");
            return;
        }

        if (!additive)
        {
            SceneGraph.ClearForLoad();
            Loaded.ForEach(static s => s.MarkUnloaded());
            Loaded.Clear();
            Clock.NoteSceneLoad();
        }

        Loaded.Add(new Scene(name, [.. asset.Templates.Select(static t => TreeCopy.Copy(t, null, t, t.Name))]));
    }

    private static void UnloadNow(string name)
    {
        if (Get(name) is { } scene)
        {
            Loaded.Remove(scene);
            scene.Unload();
        }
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
