using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Waits until an object is there, or the time is up.</summary>
public sealed class WaitForLocator : ProtoActionController
{
    public override void Enter()
    {
        StartRoutine(Search(new TransformLocator(GetString(0))));
        StartRoutine(TimeOut());
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateLocator("locator"), new ValidateFloat("timeOut")];

    private IEnumerator Search(TransformLocator locator)
    {
        while (!IsComplete)
        {
            IsComplete = locator.First is not null;
            yield return Wait.EndOfFrame;
        }
    }

    private IEnumerator TimeOut()
    {
        yield return Wait.Seconds(GetFloat(1));
        IsComplete = true;
    }
}
