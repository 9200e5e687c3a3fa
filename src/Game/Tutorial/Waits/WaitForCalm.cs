using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Waits until for some seconds no dialog or panel was open, no button was held, no hero was watched at work, and no message led the player anywhere.</summary>
public sealed class WaitForCalm : ProtoActionController
{
    /// <summary>In seconds. Who never rests is interrupted between two things that he does.</summary>
    private const float LongestWait = 30;

    /// <summary>A mouse that moves may be on its way to a button: nothing comes between.</summary>
    private const float SecondsOfStillMouse = 0.5f;

    public override void Enter() => StartRoutine(Watch());

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateFloat("seconds")];

    private IEnumerator Watch()
    {
        var longest = Clock.Game + LongestWait;
        for (float calm = 0, still = 0; (calm < GetFloat(0) || still < SecondsOfStillMouse) && (calm == 0 || Clock.Game < longest);)
        {
            var mouse = Input.PointerPosition;
            yield return null;
            still = Input.PointerPosition == mouse ? still + Clock.Delta : 0;
            calm = ToDoList.Busy || InputSystem.Instance.IsHandBusy || CitizenViewModel.IsAnyWatched || GenericForcedDialogController.IsPlayerLooking ? 0 : calm + Clock.Delta;
        }

        IsComplete = true;
    }
}
