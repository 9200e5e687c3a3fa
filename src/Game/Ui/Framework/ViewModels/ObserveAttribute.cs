namespace Spirefold;

/// <summary>Marks a property of a view model whose value changes without an announcement, such as a clock's. The view model then looks at it and announces it.</summary>
/// <param name="alwaysNew">Announce it each time, without comparing.</param>
[AttributeUsage(AttributeTargets.Property)]
public sealed class ObserveAttribute(ObserveFrequency frequency, bool alwaysNew = false) : Attribute
{
    public ObserveFrequency Frequency { get; } = frequency;

    public bool AlwaysNew { get; } = alwaysNew;
}
