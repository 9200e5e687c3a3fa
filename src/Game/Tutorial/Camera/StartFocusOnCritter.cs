using Spirefold.Engine;

namespace Spirefold;

/// <summary>Keeps the camera on an animal on open land.</summary>
public sealed class StartFocusOnCritter : FocusOnMover
{
    protected override int GestureArgument => 2;

    protected override bool WillCome => false;

    protected override Component? FindTarget() => GameboardModel.Instance.CritterSystem.View?.GetWildernessCritter(GetString(0) ?? "");

    protected override IReadOnlyList<IProtoActionValidator> Validators() =>
        [new ValidateId<ProtoCritter>("critter"), new ValidateFloat("durationSeconds"), new ValidateId<ProtoPrefab>("gesture", isOptional: true)];
}

public sealed class StopFocusOnCritter : UndoAction<StartFocusOnCritter>;
