namespace Spirefold;

/// <summary>A mark on the ground below a building: whether it can stand there, or whom it reaches.</summary>
public sealed class StorageFootprintViewModel : ViewModelBase
{
    private State state = State.AOE;

    public enum State
    {
        GOOD = 0,
        BAD = 1,

        /// <summary>The reach of what the building does to others.</summary>
        AOE = 2,
    }

    public State GetState => state;

    public void SetState(State value) => SetProperty(ref state, value, nameof(GetState));
}
