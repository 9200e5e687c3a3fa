/*
 * Checks calls to native classes by name and messages to components by name. Native calls answer
 * at once or throw a NativeBridgeException, while messages wait for the host's next step. The host
 * lives as long as the test.
 */
namespace Spirefold.Engine.Tests;

public sealed class NativeBridgeTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    [Fact]
    public void ClassesAnswerByName()
    {
        using var info = new NativeObject("com.quarn.core.platform.DeviceInfo");
        using var width = info.Call<NativeObject>("Quarn_Core_Platform_ScreenWidth")!;
        // The answer is an object that carries an error text beside the number; an empty text
        // means that the number counts.
        Assert.Equal("", width.Get<string>("exceptionString"));
        Assert.Equal(Screen.Width, width.Get<double>("doubleResult"));

        // The class name is written with slashes here and with dots below; both forms are in use.
        using var locale = NativeBridge.CallStatic<NativeObject>("java/util/Locale", "getDefault");
        Assert.DoesNotContain("-", locale!.Call<string>("toString"));
    }

    [Fact]
    public void WhatDoesNotExistThrows()
    {
        Assert.Throws<NativeBridgeException>(() => new NativeObject("com.example.Missing"));
        Assert.Throws<NativeBridgeException>(() => NativeBridge.CallStatic<string>("java.util.Locale", "missing"));
        // The method exists, but its result is no int, and that throws as well.
        Assert.Throws<NativeBridgeException>(() => NativeBridge.CallStatic<int>("java.util.Locale", "getDefault"));
    }

    [Fact]
    public void MessagesFindPrivateMethodsByNameInALaterStep()
    {
        var receiver = new SceneObject("Receiver").Add<Receiver>();
        var worker = new Thread(() => Messenger.Send("Receiver", "Take", "from afar"));
        worker.Start();
        // Waiting for the worker settles the order: its message is queued before the second one.
        worker.Join();
        Messenger.Send("Receiver", "Take", "second");
        // A message to an object that doesn't exist is dropped without an exception.
        Messenger.Send("Nobody", "Take", "lost");
        Assert.Empty(receiver.Taken);

        host.Step();
        Assert.Equal(["from afar", "second"], receiver.Taken);
    }

    private sealed class Receiver : Component
    {
        public List<string> Taken { get; } = [];

        private void Take(string text) => Taken.Add(text);
    }
}
