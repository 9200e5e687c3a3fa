using Spirefold.Engine;

namespace Spirefold.Authoring.Screens;

/// <summary>A screen as content. A static property that holds one is all that it takes: the package, the records and the tests of screens find it.</summary>
/// <param name="name">What its controller calls it; the template and its picture are called so too.</param>
/// <param name="build">Makes the template.</param>
/// <param name="show">Brings it up in a game that runs, with something to see in it. Without it, it is part of another screen.</param>
internal sealed class ScreenContent(string name, Func<SceneObject> build, Action? show = null)
{
    public string Name { get; } = name;

    public Action? Show { get; } = show;

    public SceneObject Template => field ??= Engine.Template.Author(() =>
    {
        var root = build();
        root.Name = Name;
        return root;
    });
}
