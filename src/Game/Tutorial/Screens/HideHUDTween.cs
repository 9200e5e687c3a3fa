namespace Spirefold;

/// <summary>Takes a part of the HUD away.</summary>
public sealed class HideHUDTween : ProtoActionController
{
    public override void Enter()
    {
        IsComplete = true;
        HUDTween.Hide(GetString(0));
        Controller.RegisterUndo(typeof(HideHUDTween), done =>
        {
            HUDTween.Show(GetString(0));
            done?.Invoke();
        });
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateString("hudtween")];
}

public sealed class UndoHideHUDTween : UndoAction<HideHUDTween>;
