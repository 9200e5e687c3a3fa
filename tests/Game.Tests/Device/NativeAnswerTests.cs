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

    [Fact]
    public void ADeveloperMayPointTheDeviceAtAnotherServer()
    {
        Assert.Equal((false, ""), (PellionOverrideHelper.CheckAndGetServerOverrideValue(out var server), server));
        PellionKeyChainHelper.Pellion_SetOverride(active: true, "https://elsewhere/", PellionConstants.ServerOverride);
        Assert.Equal((true, "https://elsewhere/"), (PellionOverrideHelper.CheckAndGetServerOverrideValue(out server), server));
    }

    [Theory]
    [InlineData("Linux 6.1.0-18-amd64 #1 SMP", new[] { 6, 1, 0 })]
    [InlineData("Microsoft Windows 10.0.19045", new[] { 10, 0, 19045 })]
    [InlineData("Something else", new int[0])]
    public void TheSystemsVersionIsFoundInItsDescription(string system, int[] version) => Assert.Equal(version, QuarnUtil.GetVersionNumbers(system));

    private void Hear(Dictionary<string, object?>? data, string? error) => heard.Add($"{data?["token"]} {error}");

    private void Send(string method, string text)
    {
        Messenger.Send(QuarnEngineCallbacks.GAME_OBJECT, method, text);
        host.Step();
    }
}
