using System.Numerics;
using Spirefold.Engine;
using CardType = Spirefold.InspectBuildingCardTypeViewModel.CardType;

namespace Spirefold;

/// <summary>A card that turns over. Its front says how much, its back says why.</summary>
public sealed class InspectBuildingCardViewModel : ViewModelBase
{
    private const float HalfTurn = 180;

    private State state;
    private bool flipped;
    private float rotx;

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
            NotifyStateChange(!flipped);
        }
    }

    public void NotifyStateChange(bool newFlipped)
    {
        if (newFlipped != flipped)
        {
            flipped = newFlipped;
            Panel?.Flipped(flipped);
        }
    }

    protected override void OnUpdate()
    {
        var target = flipped ? HalfTurn : 0;
        if (rotx == target)
        {
            return;
        }

        var step = FlipSpeed * Clock.Delta;
        rotx = Math.Clamp(target, rotx - step, rotx + step);
        Container?.EulerAngles = new Vector3(rotx, 0, 0);
        SetProperty(ref state, rotx > HalfTurn / 2 ? State.TOOLTIP : State.NORMAL, nameof(GetState));
    }
}
