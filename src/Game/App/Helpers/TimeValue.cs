using Spirefold.Engine;

namespace Spirefold;

/// <summary>A value that knows for how long it has been what it is, in seconds of game time.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class TimeValue<T>
{
    private T value;
    private T? previous;
    private float previousAge;
    private float changedAt;

    public TimeValue(T value = default!)
    {
        this.value = value;
        changedAt = Clock.Time;
    }

    public void Set(T newValue)
    {
        if (!EqualityComparer<T>.Default.Equals(value, newValue))
        {
            (previousAge, previous, value, changedAt) = (GetAge(), value, newValue, Clock.Time);
        }
    }

    /// <summary>Forgets what was before.</summary>
    public void Reset(T newValue) => (value, previous, previousAge, changedAt) = (newValue, default, 0, Clock.Time);

    public T Get() => value;

    public T? GetPrevious() => previous;

    public float GetPreviousAge() => previousAge;

    public float GetAge() => Clock.Time - changedAt;

    public float GetAgeAtValue(T asked) => EqualityComparer<T>.Default.Equals(value, asked) ? GetAge() : 0;
}
