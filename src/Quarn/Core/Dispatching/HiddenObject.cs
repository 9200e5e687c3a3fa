using Spirefold.Engine;

namespace Quarn.Core.EngineUtil;

/// <summary>Scene objects that carry a helper of the whole process. The first may be made before there is a host.</summary>
internal static class HiddenObject
{
    // Hidden, not editable, never saved, and not unloaded.
    private const int hideFlags = 61;

    public static T Make<T>(string name)
        where T : Component, new() => new SceneObject(name) { SurvivesLoads = true, HideFlags = hideFlags }.Add<T>();
}
