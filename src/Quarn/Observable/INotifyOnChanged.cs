namespace Spirefold;

/// <summary>
/// Something that tells its listeners when it changed: inside the change, in order of subscription, with the new state in place.
/// A handler that throws ends the round and fails the change's caller; the change stays.
/// </summary>
public interface INotifyOnChanged
{
    event EventHandler<EventArgs?>? Changed;
}
