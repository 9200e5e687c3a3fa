namespace Spirefold;

/// <summary>Stands for a step of an unknown kind.</summary>
public sealed class ErrorAction : ProtoActionController
{
    public override void Enter() => IsComplete = true;

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [];
}
