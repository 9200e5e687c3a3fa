namespace Quarn.Core.Util;

/// <summary>A holder that an asynchronous operation fills in place of an output parameter.</summary>
public class Ref<T>
{
    private T? value;

    /// <summary>Whether a value was ever set, be it the type's default.</summary>
    public bool IsSet { get; private set; }

    public T Value
    {
        get => value!;
        set
        {
            this.value = value;
            IsSet = true;
        }
    }
}
