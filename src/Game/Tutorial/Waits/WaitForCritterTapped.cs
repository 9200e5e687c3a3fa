namespace Spirefold;

/// <summary>Waits until the player taps an animal of a kind.</summary>
public sealed class WaitForCritterTapped : ProtoActionController
{
    private static CritterSystem Critters => GameboardModel.Instance.CritterSystem;

    public override void Enter() => Critters.OnCritterTapped += OnCritterTapped;

    public override void Finish()
    {
        Critters.OnCritterTapped -= OnCritterTapped;
        base.Finish();
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateId<ProtoCritter>("critter")];

    private void OnCritterTapped(string id) => IsComplete |= id == GetString(0);
}
