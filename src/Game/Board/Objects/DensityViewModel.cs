namespace Spirefold;

/// <summary>How dense something is, in three steps.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class DensityViewModel : ViewModelBase
{
    private int stop = 1;

    public int StartDensity => 0;

    public int StopDensity
    {
        get => stop;
        set
        {
            stop = value;
            NotifyPropertyChanged(nameof(Level1));
            NotifyPropertyChanged(nameof(Level2));
            NotifyPropertyChanged(nameof(Level3));
        }
    }

    public int Density
    {
        get => StopDensity;
        set => StopDensity = value;
    }

    public bool Level1 => true;

    public bool Level2 => stop > 0;

    public bool Level3 => stop > 1;

    protected override void OnStart() => Initialize(null, null);
}
