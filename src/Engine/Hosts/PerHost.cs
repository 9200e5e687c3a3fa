namespace Spirefold.Engine;

/// <summary>A static value that belongs to the game that runs. It goes with its host, and the next one in the process begins with a new value.</summary>
public sealed class PerHost<T>(Func<T> create)
{
    private Host? owner;
    private bool isMade;
    private T value = default!;

    public T Value
    {
        get
        {
            if (!isMade || owner != Host.Current)
            {
                Value = create();
            }

            return value;
        }
        set
        {
            this.value = value;
            if (isMade && owner == Host.Current)
            {
                return;
            }

            (isMade, owner) = (true, Host.Current);
            owner?.Ended += Forget;
        }
    }

    private void Forget() => (isMade, owner, value) = (false, null, default!);
}
