namespace Spirefold.Engine;

/// <summary>A method to call by its name, private or not, on a component or object of the same template.</summary>
public sealed record AuthoredListener(EngineObject? Target, string Method)
{
    internal void Call(ReadOnlySpan<object?> arguments)
    {
        if (Target == null)
        {
            return;
        }

        try
        {
            if (!NamedMethod.TryCall(Target, Method, arguments))
            {
                EngineConsole.Error($"{Target} has no method {Method} to call.");
            }
        }
        catch (Exception exception)
        {
            EngineConsole.Exception(exception, Target);
        }
    }
}
