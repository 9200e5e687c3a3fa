using Spirefold.Engine;

namespace Spirefold;

/// <summary>Waits until the player touches anything.</summary>
/// <remarks>Offered to lessons: none of the game's has it.</remarks>
public sealed class WaitForAnyTouch : ProtoActionController
{
    public override void Enter() => Controller.watchInput += OnInput;

    public override void Finish()
    {
        Controller.watchInput -= OnInput;
        base.Finish();
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [];

    private void OnInput(Type handler, SceneObject target) => IsComplete |= AdvisorToast.IsTouch(handler);
}
