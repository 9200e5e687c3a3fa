using System.Net;
using System.Net.Sockets;
using Quarn.Core.EngineUtil;
using Quarn.Core.Net;
using Quarn.Core.Tasks;
using Spirefold.Engine;
using Spirefold.Tests;

namespace Quarn.Tests.Net;

public sealed class NetStatusTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly EngineThreadDispatcher dispatcher = new();
    private readonly Client client = new();
    private readonly List<string> events = [];

    public void Dispose()
    {
        host.Dispose();
        TaskUtil.Cleanup();
    }

    [Fact]
    public void LearnsFromHowRequestsEnd()
    {
        using var status = NewStatus(new NetSettings.Builder());
        var waits = new List<bool>();
        status.RunWhenOnline(waits.Add, TimeSpan.Zero);

        client.Fail("file:///x", WebError.NoInternet);
        client.Succeed("file:///x");
        Assert.Equal(["first", "updated"], events.Order());

        (string, WebError, bool)[] ends =
        [
            ("a", WebError.Status, true), ("a", WebError.Timeout, false), ("a", WebError.NetworkingError, true),
            ("a", WebError.SslError, false), ("a", WebError.UnknownError, true), ("a", WebError.NoDns, false),
        ];
        foreach (var (url, error, isOnline) in ends)
        {
            client.Fail(url, error);
            Assert.Equal(isOnline, status.IsOnline);
        }

        Assert.Equal([true], waits);
        Assert.Equal((1, 3, 3, 6, 7), (Count("first"), Count("online"), Count("offline"), Count("changed"), Count("updated")));

        int Count(string name) => events.Count(e => e == name);
    }

    [Fact]
    public void ChecksByConnectingToTheFirstOldStyleAddress()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var settings = new NetSettings.Builder
        {
            ActiveCheckUrl = "services",
            ActiveCheckPort = ((IPEndPoint)listener.LocalEndpoint).Port,
            PeriodicCheckDelayTimeSpan = TimeSpan.FromMilliseconds(50),
        };
        using var status = NewStatus(settings, new Resolver(IPAddress.IPv6Loopback, IPAddress.Loopback));

        host.Step();
        status.StartPeriodicCheck();
        host.StepInRealTime(() => status.IsOnline);
        listener.Stop();
        host.StepInRealTime(() => !status.IsOnline);

        Assert.Equal(["online", "offline"], events.Where(e => e is "online" or "offline"));
    }

    [Fact]
    public void BelievesAPlatformThatKnowsHowTheDeviceIsConnected()
    {
        var reachability = InternetReachability.LocalAreaNet;
        using var status = new ReachabilityNetStatus(new NetSettings { PeriodicCheckDelayTimeSpan = TimeSpan.FromMilliseconds(1) }, dispatcher, () => reachability);
        status.GainedLocalAreaNet += () => events.Add("local");
        status.GainedCarrierDataNet += () => events.Add("carrier");
        status.LostReachability += () => events.Add("lost");
        status.StartPeriodicCheck();
        Assert.True(status.IsOnline);

        reachability = InternetReachability.CarrierDataNet;
        host.StepInRealTime(() => events.Contains("carrier"));
        reachability = InternetReachability.None;
        host.StepInRealTime(() => !status.IsOnline);
        Assert.Equal(["local", "carrier", "lost"], events);
    }

    private NetStatus NewStatus(NetSettings.Builder settings, IDnsResolver? resolver = null)
    {
        var status = new NetStatus(client, dispatcher, settings.Build(), resolver);
        status.WentOnline += () => events.Add("online");
        status.WentOffline += () => events.Add("offline");
        status.StatusChanged += () => events.Add("changed");
        status.ConnectionUpdated += () => events.Add("updated");
        status.FirstCheckPerformed += () => events.Add("first");
        return status;
    }

    private sealed class Resolver(params IPAddress[] addresses) : IDnsResolver
    {
        public Task<IPAddress[]> GetHostAddressesAsync(string host) => Task.FromResult(addresses);
    }

    private sealed class Client : WebClientBase
    {
        public override WebRequestBase CreateRequest(WebMethod method, string? url, byte[]? payload)
        {
            var request = new WebRequestManual(method, url, payload);
            ForwardEvents(request);
            return request;
        }

        public void Fail(string url, WebError error)
        {
            var request = (WebRequestManual)CreateRequest(WebMethod.Get, url, null);
            request.SetError(false, error, "");
            request.Send();
        }

        public void Succeed(string url)
        {
            var request = (WebRequestManual)CreateRequest(WebMethod.Get, url, null);
            request.SetSuccess(new BasicWebResponse(200, "", null, null));
            request.Send();
        }
    }
}
