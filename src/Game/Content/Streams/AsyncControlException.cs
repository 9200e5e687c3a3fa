namespace Spirefold;

/// <summary>A copy was stopped.</summary>
public sealed class AsyncControlException(string message, AsyncControlState state) : Exception(message)
{
    public AsyncControlState State => state;
}
