namespace Spirefold;

/// <summary>A property that is looked at from time to time, with the value that was announced last.</summary>
internal sealed class ObservableProperty(ViewModelMember member, ObserveAttribute marking)
{
    private object? lastValue;

    public string Name => member.Name;

    public ObserveFrequency Frequency => marking.Frequency;

    /// <summary>Whether the value is to be announced. It then counts as announced.</summary>
    public bool HasNews(ViewModelBase viewModel)
    {
        var value = member.Invoke(viewModel);
        if (!marking.AlwaysNew && AreEqual(lastValue, value))
        {
            return false;
        }

        lastValue = value;
        return true;
    }

    // The order of a list makes no difference; one that holds an element twice counts as new each time.
    private static bool AreEqual(object? last, object? value) =>
        last is object?[] a && value is object?[] b ? a.Length == b.Length && a.Intersect(b).Count() == b.Length : Equals(last, value);
}
