using System.Runtime.CompilerServices;
using Spirefold.Engine;

namespace Scenes.Start;

public sealed class SecondGameTests
{
    /// <summary>Two games, one after the other in one process: what the first one held is free when it has ended.</summary>
    [Fact]
    public void NothingIsLeftOfTheFirst()
    {
        for (var game = 0; game < 2; game++)
        {
            var held = Play();
            GC.Collect();
            GC.WaitForPendingFinalizers();
            GC.Collect();
            var left = held.Where(static h => h.IsAlive).Select(static h => h.Target!.GetType()).ToList();
            Assert.True(left.Count == 0, string.Join('\n', left.Concat<object>(left.SelectMany(StaticHolders.Of))));
        }
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference[] Play()
    {
        using var host = new HeadlessHost();
        GameStart.Begin();
        host.Run(static async () =>
        {
            while (GameComponent.InstanceOrNull?.DLCStartupComplete.Value != true)
            {
                await Task.Delay(5);
            }
        });
        host.StepSeconds(1);
        return Array.ConvertAll<object, WeakReference>(
            [ModelRoot.Instance, GameComponent.InstanceOrNull!, ModelRoot.Instance.GameboardModel, KvAssetManager.Load<SceneObject>("Gameboard")!],
            static thing => new WeakReference(thing));
    }
}
