using System.Globalization;
using Spirefold;
using Spirefold.Engine;

namespace EngineUtil;

/// <summary>Makes objects of templates that are known by path, and switches particles off and on.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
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

    /// <summary>Shows the same on another object, at the same place.</summary>
    public static SpriteRenderer CopySprite(SpriteRenderer source, SceneObject target)
    {
        var copy = target.Add<SpriteRenderer>();
        (copy.Sprite, copy.Color, copy.SortingOrder) = (source.Sprite, source.Color, source.SortingOrder);
        target.Transform.SetParent(source.Transform.Parent);
        GameHelper.MatchLocal(target.Transform, source.Transform);
        return copy;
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
