/*
 * Shows one pointer that outlives its step: Enter completes at once, and the registered undo
 * destroys the pointer later. If none can be spawned, no undo is registered.
 */
namespace Spirefold;

/// <summary>Points at an object.</summary>
public sealed class ShowArrow : ShowPointer;

public sealed class HideArrow : UndoAction<ShowArrow>;

/// <summary>Points at an object, over everything else.</summary>
public sealed class ShowCTA : ShowPointer
{
    protected override bool IsHighlight => true;
}

public sealed class HideCTA : UndoAction<ShowCTA>;

public abstract class ShowPointer : ProtoActionController
{
    protected virtual bool IsHighlight => false;

    public override void Enter()
    {
        IsComplete = true;
        if (LessonPointer.Spawn(GetString(0), new TransformLocator(GetString(1)), IsHighlight) is { } pointer)
        {
            // GetType gives the concrete class, so arrows and CTAs are undone separately, each by
            // its own Hide action.
            Controller.RegisterUndo(GetType(), done =>
            {
                pointer.SceneObject.Destroy();
                done?.Invoke();
            });
        }
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateId<ProtoPrefab>("prefab"), new ValidateLocator("locator")];
}
