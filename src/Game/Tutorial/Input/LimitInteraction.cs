using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Nothing but some objects takes a click, until one of them has.</summary>
public sealed class LimitInteraction : ProtoActionController
{
    public override void Enter()
    {
        Transform[] allowed = [.. Enumerable.Range(0, ArgumentCount).SelectMany(i => new TransformLocator(GetString(i)).All)];
        Controller.enabledUI = allowed;
        Controller.filterInput = OnInput;
        StartRoutine(Watch(allowed));
    }

    public override void Finish()
    {
        (Controller.enabledUI, Controller.filterInput) = (null, null);
        base.Finish();
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateLocators("locators")];

    private bool OnInput(Type handler, SceneObject target)
    {
        var isClick = handler == typeof(IPointerClickHandler);
        IsComplete |= isClick;
        return isClick;
    }

    /// <summary>When none of them can be clicked any more, the player is free.</summary>
    private IEnumerator Watch(Transform[] allowed)
    {
        while (allowed.Any(static t => !t.IsDestroyed && t.SceneObject.ActiveInHierarchy))
        {
            yield return null;
        }

        IsComplete = true;
    }
}
