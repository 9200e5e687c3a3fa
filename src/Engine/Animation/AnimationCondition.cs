/*
 * Tests one value, held as a float whatever the parameter's kind.
 */
namespace Spirefold.Engine;

/// <summary>What a transition waits for.</summary>
public sealed record AnimationCondition(string Parameter, ValueTest Test, float Value)
{
    /// <summary>
    /// A bool or trigger arrives as 0 or 1.
    /// </summary>
    internal bool Holds(float value) => Test switch
    {
        ValueTest.Equal => value == Value,
        ValueTest.NotEqual => value != Value,
        ValueTest.Greater => value > Value,
        _ => value < Value,
    };
}
