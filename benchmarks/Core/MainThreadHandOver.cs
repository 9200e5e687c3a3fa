/*
 * Compares the engine's dispatcher with a plain concurrent queue at handing actions to the main
 * thread. Both benchmarks go through HandOver, which starts the senders and runs frames until all
 * actions have arrived; they differ only in how an action is sent and what a frame does. Each
 * action carries its thread and its number, and Receive checks them against one counter per
 * thread.
 */
using System.Collections.Concurrent;
using BenchmarkDotNet.Attributes;
using Quarn.Core.EngineUtil;
using Spirefold.Engine;

namespace Spirefold.Benchmarks;

/// <summary>100,000 actions from four threads, run on the main thread while frames go on. Each must arrive, in its thread's order.</summary>
[MemoryDiagnoser]
public class MainThreadHandOver
{
    private const int Threads = 4;
    private const int ActionsPerThread = 25_000;

    private readonly int[] received = new int[Threads];
    private HeadlessHost host = null!;
    private EngineThreadDispatcher dispatcher = null!;

    [GlobalSetup]
    public void Start()
    {
        host = new HeadlessHost();
        dispatcher = new EngineThreadDispatcher();
    }

    [GlobalCleanup]
    public void Stop()
    {
        dispatcher.Dispose();
        host.Dispose();
    }

    [Benchmark(Baseline = true)]
    public void ConcurrentQueue()
    {
        var queue = new ConcurrentQueue<Action>();
        HandOver(queue.Enqueue, () =>
        {
            while (queue.TryDequeue(out var action))
            {
                action();
            }
        });
    }

    [Benchmark]
    public void Dispatcher() => HandOver(dispatcher.Invoke, () => host.Step());

    private void HandOver(Action<Action> send, Action runFrame)
    {
        // Numbers begin at 0 again in each run, so counts left from the last one would fail the
        // order check.
        Array.Clear(received);
        var threads = Enumerable.Range(0, Threads).Select(thread => new Thread(() => SendAll(thread, send))).ToArray();
        Array.ForEach(threads, static thread => thread.Start());
        // The sum reaches 100,000 only after every action has been sent and run, so the threads
        // need no join.
        while (received.Sum() < Threads * ActionsPerThread)
        {
            runFrame();
        }
    }

    private void SendAll(int thread, Action<Action> send)
    {
        for (var i = 0; i < ActionsPerThread; i++)
        {
            // A for loop has one variable for all its rounds. Without this copy, an action that
            // runs late would see a later number.
            var number = i;
            send(() => Receive(thread, number));
        }
    }

    private void Receive(int thread, int number)
    {
        // The count before the increment is the number expected: a thread's third action must
        // carry 2.
        if (received[thread]++ != number)
        {
            throw new InvalidOperationException("An action came out of order.");
        }
    }
}
