namespace Spirefold.Engine;

/// <summary>A way from one state, or from any, to another. It is taken when all of its conditions hold.</summary>
public sealed class AnimationTransition(string? from, string to)
{
    private readonly List<AnimationCondition> conditions = [];

    /// <summary>Null: any state.</summary>
    public string? From => from;

    public string To => to;

    public IReadOnlyList<AnimationCondition> Conditions => conditions;

    /// <summary>Seconds in which the old pose gives way to the new one.</summary>
    public float Fade { get; private set; }

    /// <summary>How much of the state's clip must have been played: 1 for all of it.</summary>
    public float ExitTime { get; private set; } = -1;

    /// <summary>Waits for a trigger, or for a bool to be true.</summary>
    public AnimationTransition If(string parameter) => If(parameter, ValueTest.NotEqual, 0);

    public AnimationTransition IfNot(string parameter) => If(parameter, ValueTest.Equal, 0);

    public AnimationTransition If(string parameter, ValueTest test, float value)
    {
        conditions.Add(new AnimationCondition(parameter, test, value));
        return this;
    }

    /// <summary>Waits for the end of the clip, or for a share of it.</summary>
    public AnimationTransition AtEnd(float share = 1)
    {
        ExitTime = share;
        return this;
    }

    public AnimationTransition Over(float seconds)
    {
        Fade = seconds;
        return this;
    }
}
