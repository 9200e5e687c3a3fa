using Spirefold.Engine;

namespace Spirefold.Authoring.Screens;

/// <summary>A screen as content. A static property that holds one is all that it takes: the package, the records and the tests of screens find it.</summary>
/// <param name="name">What its controller calls it; the template and its picture are called so too.</param>
/// <param name="build">Makes the template.</param>
/// <param name="shows">Each brings it up in a game that runs, with something to see in it. Without any, it is part of another screen.</param>
internal sealed class ScreenContent(string name, Func<SceneObject> build, params Action[] shows)
{
    public string Name { get; } = name;

    public IReadOnlyList<Action> Shows { get; } = shows;

    public SceneObject Template => field ??= Engine.Template.Author(() =>
    {
        var root = build();
        root.Name = Name;
        return root;
    });
}
