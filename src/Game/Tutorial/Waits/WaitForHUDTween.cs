using System.Collections;

namespace Spirefold;

/// <summary>Waits until a part of the HUD is wanted on the screen.</summary>
/// <remarks>Offered to lessons: none of the game's has it.</remarks>
public sealed class WaitForHUDTween : ProtoActionController
{
    public override void Enter() => StartRoutine(Watch());

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateString("hudtween")];

    private IEnumerator Watch()
    {
        while (!HUDTween.Showing(GetString(0)))
        {
            yield return null;
        }

        IsComplete = true;
    }
}
