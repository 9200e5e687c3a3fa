using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Waits until a screen is on top, or the player has had so many seconds without any. Without a number it waits on.</summary>
public sealed class WaitForState : ProtoActionController
{
    public override void Enter() => StartRoutine(Watch());

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateGameController("state"), new ValidateFloat("timeOut", isOptional: true)];

    private IEnumerator Watch()
    {
        var most = GetString(1) is { Length: > 0 } ? GetFloat(1) : float.PositiveInfinity;
        for (var waited = 0f; waited < most && ToDoList.Controller?.GetType().Name != GetString(0); waited += ToDoList.Busy ? 0 : Clock.Delta)
        {
            yield return null;
        }

        IsComplete = true;
    }
}
