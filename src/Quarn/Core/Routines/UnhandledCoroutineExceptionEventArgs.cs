/*
 * Hands event handlers an exception and the CoroutineStack passed with it, both fixed at
 * construction.
 */
namespace Quarn.Core.CustomCoroutines;

public class UnhandledCoroutineExceptionEventArgs(Exception exception, CoroutineStack stack) : EventArgs
{
    public Exception Exception { get; } = exception;

    public CoroutineStack Stack { get; } = stack;
}
