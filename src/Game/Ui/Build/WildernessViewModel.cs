namespace Spirefold;

/// <summary>Wild land. It may look different beside the city.</summary>
public sealed class WildernessViewModel : ViewModelBase
{
    private int cityProximityNumber = -1;

    public enum CityProximity
    {
        ONE = 0,
        TWO = 1,
        MANY = 2,
        ZERO = 3,
    }

    /// <summary>How many tiles away the city is; 3 for all that is farther.</summary>
    public int CityProximityNumber
    {
        set => SetProperty(ref cityProximityNumber, value, nameof(GetCityProximity));
    }

    public CityProximity GetCityProximity => cityProximityNumber switch
    {
        0 => CityProximity.ZERO,
        1 => CityProximity.ONE,
        2 => CityProximity.TWO,
        _ => CityProximity.MANY,
    };

    protected override void OnAwake() => Initialize(null, null);
}
