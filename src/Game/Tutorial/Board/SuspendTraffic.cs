namespace Spirefold;

/// <summary>No car and nobody sets out.</summary>
public sealed class SuspendTraffic : ProtoActionController
{
    public override void Enter()
    {
        IsComplete = true;
        QuestHints.SuspendTraffic = true;
        Controller.RegisterUndo(typeof(SuspendTraffic), static done =>
        {
            QuestHints.SuspendTraffic = false;
            done?.Invoke();
        });
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [];
}

public sealed class ResumeTraffic : UndoAction<SuspendTraffic>;
