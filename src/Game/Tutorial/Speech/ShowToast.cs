namespace Spirefold;

/// <summary>An advisor says something. If the player has to answer, nothing else takes input until then.</summary>
public sealed class ShowToast : ProtoActionController
{
    private bool IsModal => GetBool(3);

    public override void Enter()
    {
        if (AdvisorToast.Face is not { } face)
        {
            IsComplete = true;
            return;
        }

        if (IsModal)
        {
            Controller.enabledUI = [face.Transform];
        }

        StartRoutine(AdvisorToast.Say(GetString(0), GetString(1), GetString(2), IsModal, () => IsComplete = true, OnShown));
    }

    public override void Finish()
    {
        if (IsModal)
        {
            Controller.enabledUI = null;
        }

        base.Finish();
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() =>
        [new ValidateString("locKey"), new ValidateId<ProtoAdvisor>("leftAdvisor", isOptional: true), new ValidateId<ProtoAdvisor>("rightAdvisor", isOptional: true), new ValidateBool("modal"), new ValidateId<ProtoData>("subject", isOptional: true)];

    private void OnShown()
    {
        Controller.SpeaksOf(GetString(4));
        Controller.RegisterUndo(typeof(ShowToast), static done =>
        {
            AdvisorToast.Hide();
            done?.Invoke();
        });
        IsComplete |= !IsModal;
    }
}

/// <summary>The advisor has said enough.</summary>
public sealed class HideToast : UndoAction<ShowToast>;
