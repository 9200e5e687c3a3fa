namespace Quarn.Core.CustomCoroutines;

public class CoroutineTimeoutException(CustomCoroutine enumerator) : Exception($"Coroutine has timed out: {enumerator}")
{
    public CustomCoroutine TimedOutCoroutine { get; } = enumerator;
}
