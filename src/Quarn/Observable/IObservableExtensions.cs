namespace Spirefold;

/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public static class IObservableExtensions
{
    /// <summary>Ends with the first value that satisfies the condition, inside the change that brought it.</summary>
    public static Task<T> WhenValueIsAsync<T>(this IObservable<T> observable, Func<T, bool> condition)
    {
        var current = observable.Value;
        if (condition(current))
        {
            return Task.FromResult(current);
        }

        var completion = new TaskCompletionSource<T>();
        observable.Changed += OnChanged;
        return completion.Task;

        void OnChanged(object? sender, EventArgs? e)
        {
            var value = observable.Value;
            if (condition(value))
            {
                observable.Changed -= OnChanged;
                completion.TrySetResult(value);
            }
        }
    }
}
