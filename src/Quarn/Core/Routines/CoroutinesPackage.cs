using Quarn.Core.Util;

namespace Quarn.Core.CustomCoroutines;

/// <summary>Owns the routines of a container.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public class CoroutinesPackage(ThreadDispatcherBase threadDispatcher, params IReadOnlyList<ICoroutineAdapter>? coroutineAdapters)
    : ICoroutinesPackage, IDisposable
{
    public virtual Coroutines Coroutines { get; } = new(threadDispatcher, coroutineAdapters);

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected virtual void Dispose(bool disposing)
    {
        if (disposing)
        {
            Coroutines.Dispose();
        }
    }
}
