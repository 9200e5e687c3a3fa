using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>As long as no car with coins is on the road, shops get a visitor at once.</summary>
public sealed class CallCars : ProtoActionController
{
    private const float SecondsBetweenCalls = 1.5f;

    public override void Enter()
    {
        IsComplete = true;
        var calls = GameComponent.Instance.StartRoutine(Call());
        Controller.RegisterUndo(typeof(CallCars), done =>
        {
            calls.Stop();
            done?.Invoke();
        });
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [];

    private static IEnumerator Call()
    {
        while (true)
        {
            if (!Engine.Scenes.FindComponents<CarViewModel>().Any(static c => c.SceneObject.ActiveInHierarchy && c.CanTap))
            {
                var board = GameboardModel.Instance;
                foreach (var shop in board.Buildings.Where(i => ProtoBuilding.Find(Database, board.Get(i)?.Id) is { OutingData.OutingTarget: true }).ToArray())
                {
                    ModelRoot.Instance.CitySim.Start(new TileCoordinates(shop), tapped: true);
                }
            }

            yield return Wait.Seconds(SecondsBetweenCalls);
        }
    }
}

/// <summary>Cars come as they like again.</summary>
public sealed class LeaveCars : UndoAction<CallCars>;
