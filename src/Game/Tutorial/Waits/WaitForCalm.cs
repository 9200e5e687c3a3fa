using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Waits until for some seconds no dialog or panel was open, and no hero was watched at work.</summary>
public sealed class WaitForCalm : ProtoActionController
{
    public override void Enter() => StartRoutine(Watch());

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateFloat("seconds")];

    private IEnumerator Watch()
    {
        for (var calm = 0f; calm < GetFloat(0);)
        {
            yield return null;
            calm = ToDoList.Busy || CitizenViewModel.IsAnyWatched ? 0 : calm + Clock.Delta;
        }

        IsComplete = true;
    }
}
