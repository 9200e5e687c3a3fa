namespace Spirefold;

/// <summary>No building asks for a game.</summary>
public sealed class HideMinigamePicks : ProtoActionController
{
    public override void Enter()
    {
        IsComplete = true;
        QuestHints.BlockMinigamePicks.Value = true;
        Controller.RegisterUndo(typeof(HideMinigamePicks), static done =>
        {
            QuestHints.BlockMinigamePicks.Value = false;
            done?.Invoke();
        });
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [];
}

public sealed class ShowMinigamePicks : UndoAction<HideMinigamePicks>;
