namespace Spirefold;

/// <summary>
/// An animal appears on open land that the player sees, as near to a place as that is still free. Where he sees none, the city turns to it. A balloon
/// comes in from where they always do.
/// </summary>
public sealed class SpawnCritter : ProtoActionController
{
    public override void Enter()
    {
        IsComplete = true;
        var board = GameboardModel.Instance;
        if (Find<ProtoCritter>(0) is { CritterType: CritterType.Balloon })
        {
            board.CritterSystem.SpawnHotAirBalloon(usePresetColors: false);
        }
        else if (Find<ProtoCritter>(0) is { } critter && FindPlace(1) is { } wished && board.Empty.Count > 0)
        {
            // Where nothing is unlocked any more, it comes out of the woods.
            var place = board.Empty.OrderByDescending(board.Land.IsUnlocked).ThenByDescending(CameraMoves.IsInSight).ThenBy(t => (t - wished).sqrMagnitude).First();
            board.CritterSystem.View?.SpawnWildernessCritter(critter, place);
            if (!CameraMoves.IsInSight(place))
            {
                CameraMoves.Show(place);
            }
        }
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateId<ProtoCritter>("critter"), new ValidateId<ProtoNamedCoordinate>("tile")];
}
