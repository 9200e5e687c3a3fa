namespace Spirefold.Engine;

/// <summary>
/// A template is a tree of scene objects that never comes to life: it is read, saved and copied.
/// Live objects can be copied in the same way.
/// </summary>
public static class Template
{
    /// <summary>True while new roots become templates.</summary>
    internal static bool IsBeingAuthored { get; private set; }

    /// <summary>Runs code that builds templates with the ordinary calls. No hook of what it makes runs.</summary>
    public static T Author<T>(Func<T> build)
    {
        var before = IsBeingAuthored;
        IsBeingAuthored = true;
        try
        {
            return build();
        }
        finally
        {
            IsBeingAuthored = before;
        }
    }

    /// <summary>Passes a handler on, but for one that would get lost with the template.</summary>
    internal static T? RequireLive<T>(T? handler)
        where T : Delegate => handler is null || !IsBeingAuthored
            ? handler
            : throw new InvalidOperationException($"A template can't keep the handler {handler.Method.Name}: name a method with Listen instead.");

    /// <summary>A deep copy, named "Name(Clone)", under the parent or at the root. Its hooks have run when this returns.</summary>
    public static SceneObject Instantiate(this SceneObject original, SceneObject? parent = null) =>
        TreeCopy.Copy(original, parent, original);

    /// <summary>Copies the object that the component is on, and gives the copy's counterpart.</summary>
    public static T Instantiate<T>(this T original, SceneObject? parent = null)
        where T : Component => TreeCopy.Copy(original.SceneObject, parent, original);
}
