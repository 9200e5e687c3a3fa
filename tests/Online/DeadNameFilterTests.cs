/*
 * Checks that a player can still take a name when the profanity filter accepts a connection and
 * then says nothing. A bare TcpListener plays the filter behind a real ServiceClient, which is put
 * into the world's services. Two name changes are committed, and the host is stepped in real time
 * until both are done.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Quarn.Core.EngineUtil;
using Quarn.Core.Net;
using Quarn.Core.Net.EngineWebRequestImplementation;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.ProfanityFilter;
using Rules.Tests.LocalServices;
using Rules.Tests.Transactions;
using Spirefold.Engine;
using Spirefold.Tests;
using Xunit.Abstractions;

namespace Spirefold.Online;

public sealed class DeadNameFilterTests(ITestOutputHelper output)
{
    [Fact]
    public async Task ANameIsTakenSoonWhenTheFilterDoesntAnswer()
    {
        var world = await OnlineWorld.WithNewPlayer();
        using var host = new HeadlessHost();
        using var silence = new TcpListener(IPAddress.Loopback, 0);
        // Listening without ever accepting lets the system complete the connection, so the request
        // hangs; a closed port would refuse it at once and test something else.
        silence.Start();
        var dispatcher = new EngineThreadDispatcher();
        var services = new ServiceClient(new EngineWebClient(new NetSettings.Builder().Build(), dispatcher), new ServicesSettings.Builder
        {
            QuarnAppId = "7",
            QuarnServiceUrl = $"http://{silence.LocalEndpoint}/",
            ThreadDispatcher = dispatcher,
        }.Build());
        services.SetInternalAuth();
        ((TestServices)world.Processor.Context.ServiceLocator).ProfanityFilter = new ProfanityFilterContainerPackage(new ProfanityFilterService(services));

        var watch = Stopwatch.StartNew();
        var naming = world.Commit(new ChangePlayerName("Ada", "en"));
        // Committed while the first is still waiting, to show that a second name doesn't have to
        // sit out a long wait of its own.
        var next = world.Commit(new ChangePlayerName("Ada", "en"));
        host.StepInRealTime(() => naming.IsCompleted, limitSeconds: 30);
        output.WriteLine($"{watch.Elapsed.TotalSeconds:0.00} s");
        host.StepInRealTime(() => next.IsCompleted, limitSeconds: 30);
        output.WriteLine($"{watch.Elapsed.TotalSeconds:0.00} s");

        Assert.Equal(("Ada", TransactionResultType.Success), (world.Blob.PlayerName.Value, (await naming).ResultType));
        // The watch started before both commits, so five seconds must suffice for the two
        // together. The stepping allows 30 seconds each, so that a slower run can still print its
        // times.
        Assert.InRange(watch.Elapsed.TotalSeconds, 0, 5);
    }
}
