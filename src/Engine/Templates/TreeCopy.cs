namespace Spirefold.Engine;

/// <summary>
/// Makes instances: first all objects and components of the tree, then their authored members, then life.
/// So whoever awakes finds the whole tree filled in.
/// </summary>
internal static class TreeCopy
{
    // Copies nest when a hook makes another one; each works above the entries of those around it.
    private static readonly List<(Component Original, Component Copy)> Pairs = [];

    /// <summary>Copies the whole tree and gives the counterpart of one of its parts.</summary>
    public static T Copy<T>(SceneObject original, SceneObject? parent, T wanted, string? name = null)
        where T : EngineObject
    {
        MainThread.Require();
        if (original.IsDestroyed)
        {
            throw new InvalidOperationException($"{original.Name} is destroyed and can't be copied.");
        }

        var start = Pairs.Count;
        SceneObject copy;
        T found;
        try
        {
            copy = Make(original, isRoot: parent is null);
            found = (T)wanted.Twin!;
            for (var i = start; i < Pairs.Count; i++)
            {
                Pairs[i].Original.Kind.Authored.Copy(Pairs[i].Original, Pairs[i].Copy);
            }
        }
        finally
        {
            ForgetTwins(start);
        }

        copy.Name = name ?? original.Name + "(Clone)";
        copy.Transform.Join(parent?.Transform);
        copy.RefreshActivity();
        return found;
    }

    private static SceneObject Make(SceneObject original, bool isRoot)
    {
        var copy = new SceneObject(original, (Transform)original.Transform.Kind.Authored.New(), isRoot);
        original.Twin = copy;
        Pair(original.Transform, copy.Transform);
        foreach (var component in original.ComponentList)
        {
            if (!ReferenceEquals(component, original.Transform) && !component.IsDestroyed)
            {
                var twin = (Component)component.Kind.Authored.New();
                copy.Place(twin, component.Kind);
                Pair(component, twin);
            }
        }

        foreach (var child in original.Transform.ChildList)
        {
            if (!child.IsDestroyed)
            {
                Make(child.SceneObject, isRoot: false).Transform.Link(copy.Transform);
            }
        }

        return copy;
    }

    private static void Pair(Component original, Component copy)
    {
        original.Twin = copy;
        Pairs.Add((original, copy));
    }

    private static void ForgetTwins(int start)
    {
        for (var i = start; i < Pairs.Count; i++)
        {
            var original = Pairs[i].Original;
            original.Twin = null;
            original.SceneObject.Twin = null;
        }

        Pairs.RemoveRange(start, Pairs.Count - start);
    }
}
