namespace Spirefold;

/// <summary>Tells the analytics service that the player has learned the game.</summary>
public sealed class UAFTUEComplete : ProtoActionController
{
    public override void Enter()
    {
        IsComplete = true;
        ClientPackages.InstanceOrNull?.Analytics.AnalyticsService.OnFtueCompleted();
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [];
}
