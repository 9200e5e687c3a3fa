using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Waits until the player has tapped an object, or the time is up. All else answers as ever: who has something better to do is let go.</summary>
public sealed class WaitForTap : ProtoActionController
{
    private TransformLocator locator;

    public override void Enter()
    {
        locator = new TransformLocator(GetString(0));
        Controller.watchInput += OnInput;
        StartRoutine(TimeOut());
    }

    public override void Finish()
    {
        Controller.watchInput -= OnInput;
        base.Finish();
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateLocator("locator"), new ValidateFloat("timeOut")];

    private void OnInput(Type handler, SceneObject target) =>
        IsComplete |= handler == typeof(IPointerClickHandler) && InputGate.LiesIn(target, locator.All);

    private IEnumerator TimeOut()
    {
        yield return Wait.Seconds(GetFloat(1));
        IsComplete = true;
    }
}
