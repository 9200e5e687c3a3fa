using Quarn.Core;
using Quarn.Core.EngineUtil;
using Quarn.Core.Net;
using Quarn.Core.Net.EngineWebRequestImplementation;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Spirefold.Engine;
using QdkContainer = Quarn.Core.Qdk;

namespace Quarn.Tests.Net;

public sealed class SubstituteTests
{
    [Theory]
    [InlineData("http://h/p?a=1", "?a=1&b=2&c=")]
    [InlineData("http://h/p?", "?b=2&c=")]
    [InlineData("http://h/p", "?b=2&c=")]
    public void ExtendsAQuery(string uri, string query)
    {
        var extended = UriUtils.AddQueryInfoList(new Uri(uri), [new("b", "2"), new("c", null)]);

        Assert.Equal(query, extended!.Query);
        Assert.Equal(new("c", ""), UriUtils.GetQueryInfoList(extended)![^1]);
    }

    [Fact]
    public void TheContainerHasAWebClientThatFailsUntilTheEngineGivesItsOwn()
    {
        using var host = new HeadlessHost();
        using var plain = Build<QdkDependencyServicesCommon>();
        using var engine = Build<QdkDependencyCoreNetEngine>();

        var call = plain.Get<ServicesCommonPackageBase>().Client.RequestString("x", WebMethod.Get);
        Assert.True(call.IsCompleted);
        Assert.False(plain.Get<NetPackageBase>().NetStatus.IsOnline);
        Assert.IsType<EngineWebClient>(engine.Get<NetPackageBase>().WebClient);

        static QdkContainer Build<T>()
            where T : QdkContainer.Dependency
        {
            var builder = new QdkContainer.Builder(new QdkSettings("game", "1"));
            builder.Register<T>();
            return builder.Build(false);
        }
    }

    [Fact]
    public void QueuesRequestsUntilTheDeviceIsOnline()
    {
        using var host = new HeadlessHost();
        var dispatcher = new EngineThreadDispatcher();
        var settings = new NetSettings.Builder { MaxConcurrentRequests = 2 }.Build();
        var inner = new ManualClient();
        using var status = new NetStatus(inner, dispatcher, settings);
        var client = new QueuedWebClient(inner, status, settings);

        var calls = Enumerable.Range(0, 3).Select(i => client.CreateRequest(WebMethod.Get, $"{i}", null)!.Send()).ToList();
        Assert.DoesNotContain(inner.Made, r => r.HasSent());
        status.IsOnline = true;
        Assert.Equal([true, true, false], inner.Made.Select(r => r.HasSent()));
        inner.Made[0].SetSuccess(new BasicWebResponse(200, "", null, null));

        Assert.Equal([true, true, true], inner.Made.Select(r => r.HasSent()));
        Assert.Equal([true, false, false], calls.Select(c => c.IsCompleted));
    }

    private sealed class ManualClient : WebClientBase
    {
        public List<WebRequestManual> Made { get; } = [];

        public override WebRequestBase CreateRequest(WebMethod method, string? url, byte[]? payload)
        {
            Made.Add(new WebRequestManual(method, url, payload));
            return Made[^1];
        }
    }
}
