/*
 * Measures a frame's overhead in a headless host. One setup makes 10,000 objects for comparing
 * update hooks with a direct loop over the same components; the other starts 1,000 waiting
 * routines on a single owner. The setups name their benchmarks, so the fields hold what the
 * matching setup made.
 */
using System.Collections;
using BenchmarkDotNet.Attributes;
using Spirefold.Engine;

namespace Spirefold.Benchmarks;

/// <summary>One frame of a scene in which little happens.</summary>
[MemoryDiagnoser]
public class FrameBenchmark
{
    private HeadlessHost host = null!;
    private Busy[] busy = [];

    [GlobalSetup(Targets = [nameof(UpdateHooks), nameof(PlainLoop)])]
    public void SetUpObjects()
    {
        host = new HeadlessHost();
        for (var i = 0; i < 10_000; i++)
        {
            var at = new SceneObject("object");
            // Every fifth object counts in its update hook, which gives 2,000 Busy and 8,000 Idle
            // components.
            _ = i % 5 == 0 ? (Component)at.Add<Busy>() : at.Add<Idle>();
        }

        busy = [.. Scenes.FindComponents<Busy>()];
        host.Step();
    }

    [GlobalSetup(Target = nameof(WaitingRoutines))]
    public void SetUpRoutines()
    {
        host = new HeadlessHost();
        var owner = new SceneObject("owner").Add<Idle>();
        for (var i = 0; i < 1000; i++)
        {
            owner.StartRoutine(WaitLong());
        }

        static IEnumerator WaitLong()
        {
            // The wait outlasts the run, so a step meets 1,000 routines of which none resumes.
            yield return Wait.Seconds(float.MaxValue);
        }
    }

    [GlobalCleanup]
    public void Cleanup() => host.Dispose();

    [Benchmark]
    public void UpdateHooks() => host.Step();

    [Benchmark(Baseline = true)]
    public void PlainLoop()
    {
        foreach (var component in busy)
        {
            component.Count();
        }
    }

    [Benchmark]
    public void WaitingRoutines() => host.Step();

    private sealed class Idle : Component;

    private sealed class Busy : Component
    {
        private int count;

        public void Count() => count++;

        protected override void OnUpdate() => count++;
    }
}
