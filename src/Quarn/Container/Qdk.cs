using Quarn.Core.QLogger;

namespace Quarn.Core;

/// <summary>
/// The services of the program, one instance for each registered type. <see cref="Builder"/> makes it;
/// disposing it disposes them all, newest first. For the main thread only.
/// </summary>
public sealed partial class Qdk : IDisposable
{
    private readonly QdkState state;

    private Qdk(QdkState state)
    {
        this.state = state;
    }

    /// <summary>Makes an instance, and gets what it needs from the initializer.</summary>
    public delegate T Factory<out T>(Initializer initializer);

    /// <summary>Returns what to keep in the place of an instance: itself, a wrapper, a replacement.</summary>
    public delegate T Decorator<T>(Initializer initializer, T instance);

    /// <summary>Throws for a type that was never registered. Null only where null was registered.</summary>
    public T Get<T>() => (T)Get(typeof(T))!;

    public object? Get(Type type)
    {
        Log<Qdk>.Trace("Getting {0}", type?.Name);
        ArgumentNullException.ThrowIfNull(type);
        return state.Instances.TryGetValue(type, out var instance) ? instance : throw NotRegistered(type);
    }

    public void Dispose()
    {
        foreach (var (type, instance) in state.InstancesCreatedOrder)
        {
            RunDisposalActions(type, instance);
            DisposeInstance(type, instance);
        }

        state.Clear();
    }

    private static InvalidOperationException NotRegistered(Type type) =>
        new($"Attempting to get {type.Name} which has not been registered with set or set factory");

    private void RunDisposalActions(Type type, object? instance)
    {
        if (!state.InstancesDisposalActions.Remove(type, out var actions))
        {
            return;
        }

        foreach (var action in Enumerable.Reverse(actions))
        {
            try
            {
                action();
            }
            catch (Exception e)
            {
                Log<Qdk>.Error(e, "Exception thrown during registered disposal action {0} of {1}: {2}", type.Name, NameOfType(instance), e.Message);
            }
        }
    }

    private static void DisposeInstance(Type type, object? instance)
    {
        if (instance is not IDisposable disposable)
        {
            return;
        }

        Log<Qdk>.Trace("Disposing {0} of {1}", type.Name, NameOfType(instance));
        try
        {
            disposable.Dispose();
        }
        catch (Exception e)
        {
            Log<Qdk>.Error(e, "Exception thrown during disposal {0} of {1}: {2}", type.Name, NameOfType(instance), e.Message);
        }
    }

    private static string NameOfType(object? instance) => instance?.GetType().Name ?? "<null>";
}
