using System.Globalization;
using Spirefold;
using Spirefold.Engine;

namespace EngineUtil;

/// <summary>Makes objects of templates that are known by path, and switches particles off and on.</summary>
public static class GameObjectUtil
{
    private static readonly PerHost<State> Current = new(static () => new State());

    /// <summary>Null when there is no such template.</summary>
    public static SceneObject? Create(string templatePath, SceneObject? parent = null, string? name = null)
    {
        if (KvAssetManager.Load<SceneObject>(templatePath) is not { } template)
        {
            return null;
        }

        var instance = template.Instantiate(parent);
        instance.Name = name ?? string.Create(CultureInfo.InvariantCulture, $"{template.Name}_{Current.Value.Count++}");
        return instance;
    }

    public static T? Create<T>(string templatePath, string? name = null)
        where T : Component => Create(templatePath, null, name)?.Get<T>();

    public static T CreateWith<T>(string name, SceneObject? parent = null)
        where T : Component, new() => new SceneObject(name, parent).Add<T>();

    public static void DestroyAllChildren(SceneObject parent)
    {
        while (parent.Transform.Children is [.., var last])
        {
            last.SceneObject.DestroyNow();
        }
    }

    public static void SwitchParticlesOff()
    {
        var shown = Scenes.FindComponents<ParticleSystem>().FindAll(static p => p.Renderer.Enabled);
        shown.ForEach(static p => p.Renderer.Enabled = false);
        if (shown.Count > 0)
        {
            Current.Value.Hidden = shown;
        }
    }

    /// <summary>Those that were switched off and are still there.</summary>
    public static void SwitchParticlesOn()
    {
        foreach (var particles in Current.Value.Hidden.Where(static p => p != null))
        {
            particles.Renderer.Enabled = true;
        }
    }

    private sealed class State
    {
        public int Count { get; set; }

        public List<ParticleSystem> Hidden { get; set; } = [];
    }
}
