namespace Spirefold;

/// <summary>The pin over an animal: it counts down the taps that are wanted, so that each of them is seen to count.</summary>
public sealed class AnimalPickViewModel : ViewModelBase
{
    public int TapsLeft
    {
        get;
        set => SetProperty(ref field, value);
    }
}
