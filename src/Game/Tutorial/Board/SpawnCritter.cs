namespace Spirefold;

/// <summary>An animal appears on open land.</summary>
public sealed class SpawnCritter : ProtoActionController
{
    public override void Enter()
    {
        IsComplete = true;
        if (Find<ProtoCritter>(0) is { } critter && FindPlace(1) is { } place)
        {
            GameboardModel.Instance.CritterSystem.View?.SpawnWildernessCritter(critter, place);
        }
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateId<ProtoCritter>("critter"), new ValidateId<ProtoNamedCoordinate>("tile")];
}
