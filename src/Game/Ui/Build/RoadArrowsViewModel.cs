namespace Spirefold;

/// <summary>Arrows round the tile where a finger paints roads.</summary>
public sealed class RoadArrowsViewModel : ViewModelBase
{
    private State state;

    public enum State
    {
        NONE = 0,
        ALL = 1,
        X = 2,
        Z = 3,
    }

    public State GetState => state;

    public void SetState(State value) => SetProperty(ref state, value, nameof(GetState));

    protected override void OnStart()
    {
        Initialize(null, null);
        NotifyAllPropertiesChanged();
    }
}
