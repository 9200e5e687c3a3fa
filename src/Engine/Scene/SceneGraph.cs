namespace Spirefold.Engine;

/// <summary>The one tree of live scene objects, and the steps in which the frame visits it.</summary>
internal static class SceneGraph
{
    private static readonly HookList Updates = new(static c => c.RunUpdate());
    private static readonly HookList Animations = new(static c => c.RunAnimate());
    private static readonly HookList LateUpdates = new(static c => c.RunLateUpdate());
    private static readonly List<Component> ApplicationListeners = [];
    private static readonly List<EngineObject> Doomed = [];
    private static List<Component> awaitingStart = [];
    private static List<Component> starting = [];

    public static List<Transform> Roots { get; } = [];

    public static void Enlist(Component component)
    {
        if (component.Overrides(Hooks.Update))
        {
            Updates.Add(component);
        }

        if (component.Overrides(Hooks.Animate))
        {
            Animations.Add(component);
        }

        if (component.Overrides(Hooks.LateUpdate))
        {
            LateUpdates.Add(component);
        }

        if (component.Overrides(Hooks.Application))
        {
            ApplicationListeners.Add(component);
        }
    }

    public static void AwaitStart(Component component)
    {
        if (!component.AwaitsStart && (component.Hooks & (Hooks.Start | Hooks.Update | Hooks.Animate | Hooks.LateUpdate)) != 0)
        {
            component.AwaitsStart = true;
            awaitingStart.Add(component);
        }
    }

    public static void Doom(EngineObject marked) => Doomed.Add(marked);

    /// <summary>Runs pending start hooks until none is left, so that nothing is updated or drawn that has not started.</summary>
    public static void RunStarts()
    {
        while (awaitingStart.Count > 0)
        {
            (starting, awaitingStart) = (awaitingStart, starting);
            foreach (var component in starting)
            {
                component.AwaitsStart = false;
                if (component.IsActiveAndEnabled)
                {
                    component.RunStart();
                }
            }

            starting.Clear();
        }
    }

    public static void RunUpdates() => Updates.Run();

    public static void RunAnimations() => Animations.Run();

    public static void RunLateUpdates() => LateUpdates.Run();

    /// <summary>Ends what was marked for destruction, and what those ends mark.</summary>
    public static void BuryDoomed()
    {
        for (var i = 0; i < Doomed.Count; i++)
        {
            switch (Doomed[i])
            {
                case SceneObject sceneObject:
                    sceneObject.Bury();
                    break;
                case Component component:
                    component.SceneObject.Bury(component);
                    break;
            }
        }

        Doomed.Clear();
    }

    public static void Announce(Action<Component> hook)
    {
        ApplicationListeners.RemoveAll(static c => c.IsDestroyed);
        foreach (var component in ApplicationListeners.ToArray())
        {
            if (!component.IsDestroyed)
            {
                Guard.Run(component, hook);
            }
        }
    }

    /// <summary>Destroys every root that does not survive loads.</summary>
    public static void ClearForLoad()
    {
        foreach (var root in Roots.ToArray())
        {
            if (!root.SceneObject.SurvivesLoads)
            {
                root.SceneObject.DestroyNow();
            }
        }
    }

    /// <summary>Destroys every root, also those that survive scene loads. The newest go first: what was made early, such as the log, serves the others to the end.</summary>
    public static void Clear()
    {
        while (Roots is [.., var newest])
        {
            newest.SceneObject.DestroyNow();
        }

        Doomed.Clear();
        awaitingStart.Clear();
        ApplicationListeners.Clear();
        Updates.DropDead();
        Animations.DropDead();
        LateUpdates.DropDead();
    }
}
