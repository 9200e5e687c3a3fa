namespace Spirefold.Engine;

/// <summary>
/// Calls a method by its name, private or not, on the components of the animated object.
/// It may take the whole event, or those of its three values that it wants.
/// </summary>
public sealed record AnimationEvent(string Function, string Text = "", int Number = 0, float Amount = 0)
{
    /// <summary>False when nobody there has such a method.</summary>
    public bool Send(SceneObject target)
    {
        var isTaken = false;
        for (var i = 0; i < target.Components.Count && !target.IsDestroyed; i++)
        {
            var component = target.Components[i];
            try
            {
                isTaken |= !component.IsDestroyed && NamedMethod.TryCall(component, Function, this, Text, Number, Amount);
            }
            catch (Exception exception)
            {
                EngineConsole.Exception(exception, component);
            }
        }

        return isTaken;
    }
}
