namespace TransactionSystem;

/// <summary>A lock that is waited for without blocking. It is not re-entrant: who holds it must not wait for it.</summary>
public sealed class PortableMutex : IDisposable
{
    private readonly SemaphoreSlim semaphore = new(1, 1);

    public bool IsTaken => semaphore.CurrentCount == 0;

    public Task WaitAsync() => semaphore.WaitAsync();

    public void Release() => semaphore.Release();

    /// <summary>Disposing the answer releases the lock, once.</summary>
    public async Task<IDisposable> WaitAndGetReleaserAsync()
    {
        await WaitAsync();
        return new Releaser(this);
    }

    public void Dispose() => semaphore.Dispose();

    private sealed class Releaser(PortableMutex mutex) : IDisposable
    {
        private PortableMutex? held = mutex;

        public void Dispose()
        {
            held?.Release();
            held = null;
        }
    }
}
