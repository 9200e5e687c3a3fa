/*
 * Spawns one pointer for each object found on entering, and a single undo destroys them all;
 * objects that appear later get none.
 */
namespace Spirefold;

/// <summary>Points at every object of a name.</summary>
public sealed class ShowArrows : ProtoActionController
{
    public override void Enter()
    {
        IsComplete = true;
        // Spawn gives null without a template, and OfType drops those.
        LessonPointer[] pointers = [.. new TransformLocator(GetString(1)).All.Select(t => LessonPointer.Spawn(GetString(0), t)).OfType<LessonPointer>()];
        Controller.RegisterUndo(typeof(ShowArrows), done =>
        {
            Array.ForEach(pointers, static p => p.SceneObject.Destroy());
            done?.Invoke();
        });
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateId<ProtoPrefab>("prefab"), new ValidateLocator("locator")];
}

public sealed class HideArrows : UndoAction<ShowArrows>;
