namespace Quarn.Core.Util;

public class PropertyUpdatedEventArgs<T>(T property) : EventArgs
{
    public T Property { get; } = property;
}
