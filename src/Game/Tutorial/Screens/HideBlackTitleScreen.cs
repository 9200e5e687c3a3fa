namespace Spirefold;

/// <summary>Lifts the black ground of the title from the city.</summary>
/// <remarks>Offered to lessons: none of the game's has it.</remarks>
public sealed class HideBlackTitleScreen : ProtoActionController
{
    public override void Enter()
    {
        IsComplete = true;
        HUDTween.Hide("BlackBackground");
        SeenOnce.Forget(SeenOnce.BlackBackground);
        Controller.RegisterUndo(typeof(HideBlackTitleScreen), static done =>
        {
            SeenOnce.Remember(SeenOnce.BlackBackground);
            done?.Invoke();
        });
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [];
}
