using Spirefold.Engine;

namespace Quarn.Core.EngineUtil;

/// <summary>Scene objects that carry a helper of the whole process.</summary>
internal static class HiddenObject
{
    // Hidden, not editable, never saved, and not unloaded.
    private const int hideFlags = 61;

    public static T Make<T>(string name)
        where T : Component, new() => new SceneObject(name) { SurvivesLoads = Host.IsPlaying, HideFlags = hideFlags }.Add<T>();
}
