/*
 * Checks that the sign of work stays hidden for an answer after 0.2 seconds, though the wait still
 * lasts 0.5, and is seen for one after 0.8.
 */
using Spirefold.Engine;

namespace Game.Tests.Ui.Framework;

public sealed class BusySignTests
{
    [Theory]
    [InlineData(0.2, false, 0.5)]
    [InlineData(0.8, true, 0.8)]
    public void TheSignOfWorkComesOnlyWhenTheAnswerTakesLong(double seconds, bool isSeen, double end)
    {
        using var host = new HeadlessHost();
        var sign = new SceneObject("sign") { Active = false };
        var wasSeen = false;
        var begin = Clock.Real;
        // The callback notes whether the sign was ever active, since it is hidden again by the
        // end.
        var answer = host.Run(() => UITransactionAsyncAwaitWrapper.PerformAsyncWait(Answer(), sign, _ => wasSeen |= sign.Active));
        Assert.Equal(("yes", isSeen, false), (answer, wasSeen, sign.Active));
        Assert.Equal(end, Clock.Real - begin, 0.05);

        async Task<string> Answer()
        {
            await MainThread.Delay(TimeSpan.FromSeconds(seconds));
            return "yes";
        }
    }
}
