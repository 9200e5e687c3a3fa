namespace Spirefold.Engine;

/// <summary>A scene to be loaded by its path among the built-in assets: the templates that it is made of.</summary>
public sealed class SceneAsset : DataAsset
{
    [Authored] private SceneObject[] templates = [];

    public SceneAsset()
    {
    }

    public SceneAsset(params SceneObject[] templates) => this.templates = templates;

    public IReadOnlyList<SceneObject> Templates => templates;
}
