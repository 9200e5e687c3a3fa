using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Pins a marker over a place of the city. It shows under the screen that is open now.</summary>
public sealed class ShowGuitarPick : ProtoActionController
{
    private const float Height = 0.5f;

    public override void Enter()
    {
        IsComplete = true;
        if (FindPlace(1) is not { } place)
        {
            return;
        }

        var target = new SceneObject("GuitarPickTarget", UIContext.Instance.BuildingRoot);
        target.Transform.Position = new Vector3(place.x + 0.5f, Height, place.y + 0.5f);
        if (Hints.Load(GetString(0)) is { } template)
        {
            var pick = GuitarPick.Spawn(template);
            (pick.Owner, pick.Follow) = (target, target);
            pick.SetLayer(ToDoList.Controller);
        }

        // The marker goes with what it follows.
        Controller.RegisterUndo(typeof(ShowGuitarPick), done =>
        {
            target.Destroy();
            done?.Invoke();
        });
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateId<ProtoPrefab>("prefab"), new ValidateId<ProtoNamedCoordinate>("place")];
}

public sealed class HideGuitarPick : UndoAction<ShowGuitarPick>;
