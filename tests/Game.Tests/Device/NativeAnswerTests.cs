using Spirefold.Engine;

namespace Game.Tests.Device;

public sealed class NativeAnswerTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly List<string> heard = [];

    public NativeAnswerTests() => new SceneObject(QuarnEngineCallbacks.GAME_OBJECT).Add<QuarnEngineCallbacks>();

    public void Dispose() => host.Dispose();

    [Fact]
    public void WhoAskedIsToldOnceWithDataOrAnError()
    {
        var first = QuarnCallbackHelper.AddCallbackObjectToCallbackDictionary(Hear);
        var second = QuarnCallbackHelper.AddCallbackObjectToCallbackDictionary(Hear);

        Send("HandleCallbacks", $$$"""{"callbackKey":{{{second}}},"responseError":{"code":3}}""");
        Send("HandleCallbacks", $$$"""{"callbackKey":"{{{first}}}","response":{"token":"t"}}""");
        Send("HandleCallbacks", $$$"""{"callbackKey":"{{{first}}}","response":{"token":"again"}}""");
        Send("HandleCallbacks", "no json");

        Assert.Equal([""" {"code":3}""", "t "], heard);
    }

    [Fact]
    public void PushedMessagesAreObjects()
    {
        QuarnPushNotification.OnPushNotificationReceived += data => heard.Add($"{data["a"]}");

        Send("PushNotificationReceivedCallback", "[1]");
        Send("PushNotificationReceivedCallback", """{"a":1}""");
        Send("OnDeepLinkingCalled", "before the services are there");

        Assert.Equal(["1"], heard);
    }

    private void Hear(Dictionary<string, object?>? data, string? error) => heard.Add($"{data?["token"]} {error}");

    private void Send(string method, string text)
    {
        Messenger.Send(QuarnEngineCallbacks.GAME_OBJECT, method, text);
        host.Step();
    }
}
