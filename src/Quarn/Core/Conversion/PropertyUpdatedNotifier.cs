namespace Quarn.Core.Util;

/// <summary>A base for objects that announce which of their properties changed.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public class PropertyUpdatedNotifier<T>
{
    public event EventHandler<PropertyUpdatedEventArgs<T>>? PropertyUpdated;

    /// <summary>Stores and announces the value, unless it equals the current one.</summary>
    public bool TryNotifyPropertyUpdated<TValue>(ref TValue current, TValue value, T property)
    {
        if (EqualityComparer<TValue>.Default.Equals(current, value))
        {
            return false;
        }

        current = value;
        NotifyPropertyUpdated(property);
        return true;
    }

    public void NotifyPropertyUpdated(T property) => PropertyUpdated?.Invoke(this, new PropertyUpdatedEventArgs<T>(property));
}
