using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Waits until for some seconds no dialog or panel was open, no button was held, no hero was watched at work, and no message led the player anywhere.</summary>
public sealed class WaitForCalm : ProtoActionController
{
    /// <summary>In seconds. After that a short rest is enough.</summary>
    private const float LongestWait = 30;

    /// <summary>In seconds. Who has just put one building down is often about to take up the next.</summary>
    private const float ShortRest = 2;

    public override void Enter() => StartRoutine(Watch());

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateFloat("seconds")];

    private IEnumerator Watch()
    {
        var longest = Clock.Game + LongestWait;
        for (var calm = 0f; calm < GetFloat(0) && (calm < ShortRest || Clock.Game < longest);)
        {
            yield return null;
            calm = ToDoList.Busy || InputSystem.Instance.IsHandBusy || CitizenViewModel.IsAnyWatched || GenericForcedDialogController.IsPlayerLooking ? 0 : calm + Clock.Delta;
        }

        IsComplete = true;
    }
}
