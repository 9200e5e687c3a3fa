using System.Collections;
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Lets rewards rise from a thing on the board, one group after the other. Every group calls back, also when the thing is gone.</summary>
/// <param name="origin">Where they rise; null when there is no such place any more.</param>
internal sealed class BlipQueue(Func<SceneObject?> origin) : IBlipQueue
{
    private const int MostShown = 5;
    private const float Spread = 0.5f;
    private const float SpreadSeconds = 1;

    private readonly Queue<(BlipItem Item, int Amount, Action? Callback, Action? PerBlip)> queue = [];
    private Routine? loop;

    public void AddBlip(BlipItem? blipItem, int amount, Action? callback = null, Action? perBlipCallback = null)
    {
        if (blipItem is null || amount <= 0)
        {
            return;
        }

        queue.Enqueue((blipItem, Math.Min(MostShown, amount), callback, perBlipCallback));
        if (loop is not { IsRunning: true })
        {
            // It goes on while the thing is hidden.
            loop = GameComponent.Instance.StartRoutine(Run());
        }
    }

    private static void Show(SceneObject at, BlipItem item, int amount, Action? perBlip)
    {
        if (KvAssetManager.Load<SceneObject>(item.GetBlipPrefab() ?? "") is not { } template)
        {
            return;
        }

        var pool = ModelRoot.Instance.PrefabPool;
        for (var i = 0; i < amount; i++)
        {
            var blip = pool.Get(template)!;
            blip.Get<SelfDestruct>()?.Pool = pool;
            GameHelper.SetParentAndReset(blip, at);
            blip.SetLayerBelow(at.Layer);
            if (UIContext.Instance.CityCamera is { } camera)
            {
                var towards = camera.Transform.Position - blip.Transform.Position;
                blip.Transform.Rotation = Angles.LookRotation(towards with { Y = 0 });
            }

            if (i == 0)
            {
                perBlip?.Invoke();
            }
            else
            {
                blip.Add<BlipBend>().SetBend(i, i, amount, Spread, SpreadSeconds, perBlip);
            }
        }
    }

    private IEnumerator Run()
    {
        while (queue.Count > 0 && origin() is { } at)
        {
            var (item, amount, callback, perBlip) = queue.Dequeue();
            // In the dark around a building that is looked at they would only distract.
            if (at.ActiveInHierarchy && ToDoList.Controller is not BuildingInspectController)
            {
                Show(at, item, amount, perBlip);
            }

            callback?.Invoke();
            yield return Wait.Seconds(item.GetBlipFrequency());
        }

        while (queue.TryDequeue(out var left))
        {
            left.Callback?.Invoke();
        }
    }
}
