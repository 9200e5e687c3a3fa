using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Waits until for some seconds no dialog or panel was open, no button was held, no hero was watched at work, and no message led the player anywhere.</summary>
public sealed class WaitForCalm : ProtoActionController
{
    /// <summary>In seconds. Who never rests is interrupted between two things that he does.</summary>
    private const float LongestWait = 30;

    public override void Enter() => StartRoutine(Watch());

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateFloat("seconds")];

    private IEnumerator Watch()
    {
        var longest = Clock.Game + LongestWait;
        for (var calm = 0f; calm == 0 || InputSystem.Instance.IsHandReaching || (calm < GetFloat(0) && Clock.Game < longest);)
        {
            yield return null;
            calm = ToDoList.Busy || InputSystem.Instance.IsHandBusy || CitizenViewModel.IsAnyWatched || GenericForcedDialogController.IsPlayerLooking ? 0 : calm + Clock.Delta;
        }

        IsComplete = true;
    }
}
