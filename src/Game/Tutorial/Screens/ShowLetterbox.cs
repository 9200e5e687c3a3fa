namespace Spirefold;

/// <summary>Bars above and below the city, as in a film.</summary>
public sealed class ShowLetterbox : ProtoActionController
{
    private const string HudPart = "Letterbox";

    public override void Enter()
    {
        IsComplete = true;
        HUDTween.Show(HudPart);
        SeenOnce.Forget(SeenOnce.Letterbox);
        Controller.RegisterUndo(typeof(ShowLetterbox), static done =>
        {
            SeenOnce.Remember(SeenOnce.Letterbox);
            HUDTween.Hide(HudPart);
            done?.Invoke();
        });
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [];
}

public sealed class HideLetterbox : UndoAction<ShowLetterbox>;
