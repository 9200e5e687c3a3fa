using System.Collections;

namespace Spirefold;

/// <summary>Waits until the player taps an animal of a kind, or has built where it stood.</summary>
public sealed class WaitForCritterTapped : ProtoActionController
{
    private static CritterSystem Critters => GameboardModel.Instance.CritterSystem;

    private bool IsThere => Critters.View?.GetWildernessCritter(GetString(0) ?? "") is not null;

    public override void Enter()
    {
        Critters.OnCritterTapped += OnCritterTapped;
        if (IsThere)
        {
            StartRoutine(Watch());
        }
    }

    public override void Finish()
    {
        Critters.OnCritterTapped -= OnCritterTapped;
        base.Finish();
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateId<ProtoCritter>("critter")];

    private IEnumerator Watch()
    {
        while (IsThere)
        {
            yield return null;
        }

        IsComplete = true;
    }

    private void OnCritterTapped(string id) => IsComplete |= id == GetString(0);
}
