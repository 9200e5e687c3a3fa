using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Waits for a while. Words that lie behind a card have that time when it has gone.</summary>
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
            left -= ToDoList.Controller is DialogController ? 0 : Clock.Delta;
        }
        while (left > 0);

        IsComplete = true;
    }
}
