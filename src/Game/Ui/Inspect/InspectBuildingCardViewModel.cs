using Spirefold.Engine;
using CardType = Spirefold.InspectBuildingCardTypeViewModel.CardType;

namespace Spirefold;

/// <summary>A card that turns over. Its front says how much, its back says why.</summary>
public sealed class InspectBuildingCardViewModel : ViewModelBase
{
    private readonly CardFlip flip = new();
    private State state;

    public enum State
    {
        /// <summary>The front is seen.</summary>
        NORMAL = 0,

        TOOLTIP = 1,
    }

    /// <summary>The part that turns.</summary>
    [Authored] public Transform? Container { get; set; }

    /// <summary>In degrees a second.</summary>
    [Authored] public float FlipSpeed { get; set; } = 720;

    public CardType[] GetCardTypes { get; private set; } = [];

    public bool CanFlip => GetCardTypes is [var front, var back] && front != back;

    public State GetState => state;

    internal InspectBuildingViewModel? Panel => Parent as InspectBuildingViewModel;

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        base.Initialize(parent, models);
        GetCardTypes = models is [CardType[] types, ..] ? types : [];
        NotifyPropertyChanged(nameof(GetCardTypes));
    }

    public void Flip()
    {
        if (CanFlip)
        {
            NotifyStateChange(!flip.IsFlipped);
        }
    }

    public void NotifyStateChange(bool newFlipped)
    {
        if (newFlipped != flip.IsFlipped)
        {
            flip.IsFlipped = newFlipped;
            Panel?.Flipped(newFlipped);
        }
    }

    protected override void OnUpdate()
    {
        if (flip.Turn(Container, FlipSpeed * Clock.Delta))
        {
            SetProperty(ref state, flip.IsBackSeen ? State.TOOLTIP : State.NORMAL, nameof(GetState));
        }
    }
}
