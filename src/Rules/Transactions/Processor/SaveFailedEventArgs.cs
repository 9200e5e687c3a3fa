namespace TransactionSystem;

/// <summary>The save files could not be written. What they lack is written with the next commit.</summary>
public sealed class SaveFailedEventArgs(Exception exception) : EventArgs
{
    public Exception Exception { get; } = exception;
}
