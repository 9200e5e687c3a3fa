namespace Spirefold.Engine;

/// <summary>Text messages to a scene object by its name. Native code answers through them.</summary>
public static class Messenger
{
    /// <summary>
    /// Calls the method, which may be private, on every component of the object that has it: on the main thread, in order,
    /// and never before this returns. Any thread may send. A message that nobody takes is logged.
    /// </summary>
    public static void Send(string objectName, string method, string text) =>
        MainThread.Post(() => Deliver(objectName, method, text));

    private static void Deliver(string objectName, string method, string text)
    {
        var isTaken = false;
        foreach (var component in Scenes.FindObjects(objectName).SelectMany(o => o.Components.ToArray()))
        {
            isTaken |= !component.IsDestroyed && NamedMethod.TryCall(component, method, text);
        }

        if (!isTaken)
        {
            EngineConsole.Warning($"Nobody takes the message {method} to {objectName}.");
        }
    }
}
