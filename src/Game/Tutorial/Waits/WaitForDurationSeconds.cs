using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

public sealed class WaitForDurationSeconds : ProtoActionController
{
    public override void Enter() => StartRoutine(Pause());

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateFloat("duration")];

    private IEnumerator Pause()
    {
        yield return Wait.Seconds(GetFloat(0));
        IsComplete = true;
    }
}
