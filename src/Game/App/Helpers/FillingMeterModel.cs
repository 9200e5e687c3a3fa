namespace Spirefold;

/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class FillingMeterModel
{
    public Observable<bool> IsVisible { get; } = new();

    public Observable<int> CountCurrent { get; } = new();

    public Observable<int> CountMax { get; } = new();

    public bool IsMeterFull() => CountMax.Value >= 1 && CountCurrent.Value >= CountMax.Value;
}
