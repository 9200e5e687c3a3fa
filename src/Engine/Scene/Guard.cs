namespace Spirefold.Engine;

/// <summary>Calls into game code: what it throws is logged with its owner and ends that one call, never the frame.</summary>
internal static class Guard
{
    public static void Run<T>(T owner, Action<T> call)
        where T : EngineObject
    {
        try
        {
            call(owner);
        }
        catch (Exception exception)
        {
            EngineConsole.Exception(exception, owner);
        }
    }
}
