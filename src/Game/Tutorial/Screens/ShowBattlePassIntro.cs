namespace Spirefold;

/// <summary>Tells about the season when the player has opened it.</summary>
public sealed class ShowBattlePassIntro : ProtoActionController
{
    public override void Enter()
    {
        IsComplete = true;
        (ToDoList.Controller as BattlePassDialogController)?.ShowIntroDialog(isFromFtue: true);
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [];
}
