using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Waits for a while. Words that lie behind a card have that time when the player has closed it, if he can.</summary>
public sealed class WaitForDurationSeconds : ProtoActionController
{
    public override void Enter() => StartRoutine(Pause());

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateFloat("duration")];

    private IEnumerator Pause()
    {
        var left = GetFloat(0);
        do
        {
            yield return null;
            left -= ToDoList.Controller is DialogController && Controller.enabledUI is not [] ? 0 : Clock.Delta;
        }
        while (left > 0);

        IsComplete = true;
    }
}
