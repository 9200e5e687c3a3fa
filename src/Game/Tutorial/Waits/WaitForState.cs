using System.Collections;

namespace Spirefold;

/// <summary>Waits until a screen is on top.</summary>
public sealed class WaitForState : ProtoActionController
{
    public override void Enter() => StartRoutine(Watch());

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateGameController("state")];

    private IEnumerator Watch()
    {
        while (ToDoList.Controller?.GetType().Name != GetString(0))
        {
            yield return null;
        }

        IsComplete = true;
    }
}
