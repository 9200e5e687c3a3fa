using Spirefold.Engine;

namespace Game.Tests.Device;

public sealed class ThreadTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    [Fact]
    public void OtherThreadsHaveTheirCallsMadeInAFrameAndHearOfTheEnd()
    {
        KvEngineThreadDispatcher.Initialize();
        KvEngineThreadDispatcher.Initialize();
        var calls = new List<string>();

        var answer = host.Run(() => Task.Run(() =>
        {
            KvEngineThreadDispatcher.Invoke(() =>
            {
                calls.Add("first");
                KvEngineThreadDispatcher.Invoke(() => calls.Add("next frame"));
            });
            var sum = KvEngineThreadDispatcher.Await(() => new SceneObject("made there").Name.Length);
            var failure = Assert.Throws<InvalidDataException>(() => KvEngineThreadDispatcher.Await(() => throw new InvalidDataException("no")));
            calls.Add(failure.Message);
            return sum;
        }));

        Assert.Equal("made there".Length, answer);
        Assert.Equal(["first", "next frame", "no"], calls);
        Assert.Equal(3, KvEngineThreadDispatcher.Await(static () => 3));
        Assert.Single(Scenes.FindObjects(nameof(KvEngineThreadDispatcher)));
    }

    [Fact]
    public void AWaitEndsWithItsConditionOrItsTime()
    {
        var answers = new List<string>();
        var isDone = false;
        KvCompletionTimeout.Wrap(2.5f, static () => false, completed => answers.Add($"limited {completed}"));
        KvCompletionTimeout.Wrap(0, "state", () => isDone, (completed, state) => answers.Add($"{state} {completed}"));

        host.StepSeconds(2.4);
        Assert.Empty(answers);
        host.StepSeconds(0.3);
        isDone = true;
        host.StepSeconds(0.1);

        Assert.Equal(["limited False", "state True"], answers);
        Assert.Null(Scenes.FindObject("KvCPSTimeout"));
        Assert.Throws<ArgumentException>(() => KvCompletionTimeout.Wrap(5, null, static _ => { }));
    }

    [Fact]
    public void AChainTellsHowFarItIs()
    {
        var chain = new KvAsyncChain();
        var percents = new List<int>();
        for (var i = 0; i < 3; i++)
        {
            chain.Enqueue(chain.Next);
        }

        chain.BeginProgressReporting(progress => percents.Add(progress.Percent));
        chain.Next();

        Assert.Equal([33, 66, 100, 133], percents);
    }
}
