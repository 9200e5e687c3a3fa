using Spirefold.Engine;

namespace Spirefold;

/// <summary>Hangs an effect on an object.</summary>
public sealed class SpawnEffect : ProtoActionController
{
    public override void Enter()
    {
        IsComplete = true;
        if (Hints.Load(GetString(1)) is { } template && new TransformLocator(GetString(0)).First is { } parent)
        {
            var effect = GameHelper.AddChild(parent.SceneObject, template);
            Controller.RegisterUndo(typeof(SpawnEffect), done =>
            {
                effect.Destroy();
                done?.Invoke();
            });
        }
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateLocator("locator"), new ValidateId<ProtoPrefab>("effect")];
}

public sealed class KillEffect : UndoAction<SpawnEffect>;
