namespace Spirefold;

/// <summary>Zooms to where the lesson wants it, and holds the player's own zoom.</summary>
public sealed class SetCameraZoom : ProtoActionController
{
    public override void Enter()
    {
        IsComplete = true;
        var camera = GameboardCameraSystem.Instance;
        camera.SetExtraZoom(GetFloat(0) - camera.Zoom.Value, GetFloat(1), freeze: true);
        Controller.RegisterUndo(typeof(SetCameraZoom), done =>
        {
            camera.SetExtraZoom(0, GetFloat(2), freeze: false);
            done?.Invoke();
        });
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() =>
        [new ValidateFloat("zoom"), new ValidateFloat("setDurationSeconds"), new ValidateFloat("resetDurationSeconds")];
}

/// <summary>Gives the zoom back to the player.</summary>
public sealed class ResetCameraZoom : UndoAction<SetCameraZoom>;
