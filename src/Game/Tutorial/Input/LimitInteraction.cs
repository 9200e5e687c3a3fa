using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Nothing but some objects takes a click, until one of them has, or has waited long enough. The player can look around meanwhile.</summary>
public sealed class LimitInteraction : ProtoActionController
{
    public override void Enter()
    {
        StartRoutine(Watch([.. Enumerable.Range(0, ArgumentCount).SelectMany(i => new TransformLocator(GetString(i)).All)]));
    }

    public override void Finish()
    {
        Controller.AllowAll();
        base.Finish();
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateLocators("locators")];

    // The settings can be clicked too, and are no answer.
    private bool OnInput(Type handler, SceneObject target, Transform[] allowed)
    {
        if (UIContext.Instance.CityCamera is { } city && InputGate.LiesIn(target, [city.Transform]))
        {
            return true;
        }

        var isClick = handler == typeof(IPointerClickHandler);
        IsComplete |= isClick && InputGate.LiesIn(target, allowed);
        return isClick;
    }

    /// <summary>When none of them can be clicked any more, the player is free; and so he is while a screen lies over them that wants an answer.</summary>
    private IEnumerator Watch(Transform[] allowed)
    {
        for (var held = 0f; held < FTUEController.LongestHold && allowed.Any(static t => !t.IsDestroyed && t.SceneObject.ActiveInHierarchy);)
        {
            var isCovered = ToDoList.Controller is { } screen && !Array.Exists(allowed, t => InputGate.LiesIn(t.SceneObject, screen.EnabledUI));
            if (isCovered)
            {
                Controller.AllowAll();
            }
            else
            {
                Controller.AllowOnlyAndLook(allowed);
                Controller.filterInput = (handler, target) => OnInput(handler, target, allowed);
                held += Clock.Delta;
            }

            yield return null;
        }

        IsComplete = true;
    }
}
