namespace Quarn.Core.Util.Storage;

/// <summary>The job that could not be written; none when a batch could not be opened or closed.</summary>
public sealed class InsufficientJobStorageEventArgs<T>(T? jobCall) : EventArgs
{
    public T? JobCall { get; } = jobCall;
}
