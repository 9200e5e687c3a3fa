namespace Spirefold;

public interface IObservable<out T> : INotifyOnChanged
{
    T Value { get; }
}
