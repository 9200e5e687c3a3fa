namespace Spirefold;

/// <summary>Opens a part of the game for this run. What the lesson brings opens it for good.</summary>
public sealed class UnlockFeature : ProtoActionController
{
    public override void Enter()
    {
        IsComplete = true;
        if (Enum.TryParse<ProtoFeature>(GetString(0), ignoreCase: true, out var feature))
        {
            FeatureMonitoringSystem.Instance.Features.Add(feature);
        }
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateEnum<ProtoFeature>("feature")];
}
