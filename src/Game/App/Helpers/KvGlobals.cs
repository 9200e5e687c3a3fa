/*
 * Keeps a list of scene objects and finds components on them by type. Objects enter through
 * Register and stay until Unregister or Reset. The GetManager lookups take the first match in
 * order of registration.
 */
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Manager components by their type, for code that nobody hands them to.</summary>
public static class KvGlobals
{
    private static readonly PerHost<List<SceneObject>> Registered = new(static () => []);

    public static void Register(SceneObject go)
    {
        if (!Registered.Value.Contains(go))
        {
            Registered.Value.Add(go);
        }
    }

    public static void Unregister(SceneObject go) => Registered.Value.Remove(go);

    public static void Reset() => Registered.Value.Clear();

    public static T? GetManager<T>()
        where T : Component => GetManagers<T>().FirstOrDefault();

    public static T? GetManager<T>(string managerName)
        where T : Component => GetManagers<T>().FirstOrDefault(m => m.GetType().Name == managerName);

    /// <summary>
    /// The list is walked only while the caller enumerates, so a loop that registers or unregisters
    /// an object fails when it moves on to the next one.
    /// </summary>
    public static IEnumerable<T> GetManagers<T>()
        where T : Component => Registered.Value.Where(static go => go != null).SelectMany(static go => go.GetAll<T>());

    public static T[] GetManagersFromSceneObject<T>(SceneObject? sceneObject)
        where T : Component => sceneObject == null ? [] : [.. sceneObject.GetAll<T>()];
}
