using System.Globalization;
using Spirefold;
using Spirefold.Engine;

namespace EngineUtil;

/// <summary>Makes objects of templates that are known by path. The game itself makes its own otherwise.</summary>
public static class GameObjectUtil
{
    private static readonly PerHost<int> Made = new(static () => 0);

    /// <summary>Null when there is no such template.</summary>
    public static SceneObject? Create(string templatePath, SceneObject? parent = null, string? name = null)
    {
        if (KvAssetManager.Load<SceneObject>(templatePath) is not { } template)
        {
            return null;
        }

        var instance = template.Instantiate(parent);
        instance.Name = name ?? string.Create(CultureInfo.InvariantCulture, $"{template.Name}_{Made.Value++}");
        return instance;
    }

    public static T? Create<T>(string templatePath, string? name = null)
        where T : Component => Create(templatePath, null, name)?.Get<T>();
}
