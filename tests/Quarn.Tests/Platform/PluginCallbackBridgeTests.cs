using Quarn.Core.EngineUtil;
using Quarn.Core.QLogger;
using Quarn.Tests.Logging;
using Spirefold.Engine;

namespace Quarn.Tests.Platform;

public sealed class PluginCallbackBridgeTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly List<PluginCallbackResult> answers = [];

    public void Dispose() => host.Dispose();

    [Fact]
    public void AnswersReachTheirCallbacks()
    {
        var once = PluginCallbackBridge.RegisterPluginCallback(answers.Add, keepRegisteredOnCallback: false);
        var always = PluginCallbackBridge.RegisterPluginCallback(answers.Add, keepRegisteredOnCallback: true);
        Assert.Equal(("1", "2"), (once, always));
        using var capture = new LogCapture(LogLevel.Warn);

        Send("""{"callbackId": "1", "data": {"price": 5}}""");
        Send("""{"callbackId": 1, "data": {"purchaseToken": "too late"}}""");
        Assert.Contains("""data: {"purchaseToken":***}""", Assert.Single(capture.Texts));
        Send("""{"callbackId": 2, "data": "text", "error": {"code": 7}}""");
        Send("""{"callbackId": "2", "data": [1], "error": "broken"}""");

        Assert.Equal(["1", "2", "2"], answers.Select(answer => answer.CallbackId));
        Assert.Equal((5L, null, false), (answers[0].DataAsDictionary?["price"], answers[0].Data, answers[0].HasError));
        Assert.Equal(("text", null, true), (answers[1].Data, answers[1].Error, answers[1].HasError));
        Assert.Equal("""{"callbackId":"2","data":null,"error":"broken"}""", answers[2].AsJsonString);

        Assert.True(PluginCallbackBridge.UnregisterCallback(always));
        Assert.False(PluginCallbackBridge.UnregisterCallback(always));
    }

    [Fact]
    public void BadMessagesCallNothing()
    {
        PluginCallbackBridge.RegisterPluginCallback(answers.Add, keepRegisteredOnCallback: true);
        using var capture = new LogCapture(LogLevel.Error);

        Send("[1]");
        Send("""{"data": 1}""");

        Assert.Empty(answers);
        Assert.Equal(["Could not deserialize to JSON.", "CallbackId was null."], capture.Texts);
    }

    [Fact]
    public void ASurplusBridgeLeavesTheRegistryAlone()
    {
        var id = PluginCallbackBridge.RegisterPluginCallback(answers.Add, keepRegisteredOnCallback: false);

        var surplus = new SceneObject("Surplus").Add<PluginCallbackBridge>();

        Assert.True(surplus.SceneObject.IsDestroyed);
        Send($$"""{"callbackId": "{{id}}"}""");
        Assert.Single(answers);
    }

    [Fact]
    public void AFullRegistryRefusesMore()
    {
        for (var i = 0; i <= 1024; i++)
        {
            PluginCallbackBridge.RegisterPluginCallback(answers.Add, keepRegisteredOnCallback: false);
        }

        Send("""{"callbackId": "1025"}""");
        Assert.Empty(answers);
        Send("""{"callbackId": "1024"}""");
        Assert.Single(answers);
    }

    private static void Send(string message) => PluginCallbackBridge.Instance.InvokeCallback(message);
}
