namespace Spirefold.Engine;

/// <summary>The components that one per-frame hook visits, in the order in which they came to life.</summary>
internal sealed class HookList(Action<Component> hook)
{
    private readonly List<Component> components = [];
    private readonly List<Component> arrivals = [];
    private int firstCount;
    private bool running;
    private bool hasDead;

    public void Add(Component component)
    {
        if (running)
        {
            arrivals.Add(component);
        }
        else if (component.Kind.RunsFirst)
        {
            components.Insert(firstCount++, component);
        }
        else
        {
            components.Add(component);
        }
    }

    /// <summary>Visits those that are live and started; who arrives meanwhile waits for the next frame.</summary>
    public void Run()
    {
        running = true;
        foreach (var component in components)
        {
            if (component.IsDestroyed)
            {
                hasDead = true;
            }
            else if (component is { IsLive: true, IsStarted: true })
            {
                try
                {
                    hook(component);
                }
                catch (Exception exception)
                {
                    EngineConsole.Exception(exception, component);
                }
            }
        }

        running = false;
        foreach (var component in arrivals)
        {
            Add(component);
        }

        arrivals.Clear();
        if (hasDead)
        {
            DropDead();
        }
    }

    /// <summary>Forgets those that were destroyed.</summary>
    public void DropDead()
    {
        hasDead = false;
        for (var i = firstCount - 1; i >= 0; i--)
        {
            firstCount -= components[i].IsDestroyed ? 1 : 0;
        }

        components.RemoveAll(static c => c.IsDestroyed);
    }
}
