using Quarn.Core.Platform;
using Quarn.Core.QLogger;
using Quarn.Tests.Logging;
using Spirefold.Engine;

namespace Quarn.Tests.Platform;

public sealed class DeviceInfoTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public void Dispose()
    {
        DeviceInfo.OverrideIsTablet = null;
        DeviceInfo.Reset();
        host.Dispose();
    }

    [Fact]
    public void TellsTheTruthAboutThisComputer()
    {
        DeviceInfo.Reset();
        using var capture = new LogCapture(LogLevel.Warn);
        var facts = DeviceInformation.Get();

        Assert.Equal(DataFolder.Path, facts.PersistentDataPath);
        Assert.Equal((Screen.Width, Screen.Height, (double)Screen.Density), (facts.ScreenWidth, facts.ScreenHeight, facts.ScreenDpi));
        Assert.Equal((ClientId.AndroidTablet, Quarn.Core.Platform.Platform.Android), (facts.GetClientId(), facts.Platform));
        Assert.Equal(Environment.MachineName, facts.DeviceName);
        Assert.InRange(facts.CurrentMemoryMB, 1, facts.DeviceMemoryMB);
        Assert.Equal((TriState.False, "Unknown"), (facts.IsAdTrackingEnabled, facts.GoogleAdvertisingId));

        var identifier = facts.DeviceUniqueIdentifier;
        DeviceInfo.Reset();
        Assert.Equal(identifier, Guid.Parse(DeviceInfo.DeviceUniqueIdentifier).ToString());
        Assert.Empty(capture.Texts);
    }

    [Fact]
    public void AnswersForADeviceThatFails()
    {
        using var capture = new LogCapture(LogLevel.Error);
        DeviceInfo.InitializeWithCustomImplementation(new FailingDevice());

        Assert.Equal(("Unknown", "Unknown", "Unknown"), (DeviceInfo.TimeZone, DeviceInfo.CarrierName, DeviceInfo.LocaleCode));
        Assert.Equal((ClientId.Unknown, 0.0), (DeviceInfo.ClientId, DeviceInfo.DeviceMemoryMB));
        Assert.Equal(
            ["TimeZone failed.", "CarrierName returned null.", "LocaleCode returned null or empty value.", "ClientId returned no value.", "DeviceMemoryMB returned negative value."],
            capture.Texts.Select(text => text[(text.LastIndexOf('.', text.Length - 2) + 1)..]));
        Assert.IsType<IOException>(capture.Lines[0].Exception);
    }

    [Fact]
    public void AsksAgainOnlyForWhatIsMissing()
    {
        var device = new FailingDevice();
        DeviceInfo.InitializeWithCustomImplementation(device);
        _ = (DeviceInfo.CarrierName, DeviceInfo.OperatingSystem);
        device.Answer = "now known";

        Assert.Equal(("now known", ""), (DeviceInfo.CarrierName, DeviceInfo.OperatingSystem));
        DeviceInfo.ClearCache();
        Assert.Equal("now known", DeviceInfo.OperatingSystem);
    }

    [Fact]
    public void TheFormFactorCanBeOverridden()
    {
        DeviceInfo.InitializeWithCustomImplementation(new DeviceInfoDefault());
        Assert.Equal((FormFactor.Unknown, ClientId.AndroidPhone), (DeviceInfo.FormFactor, DeviceInfo.ClientId));

        DeviceInfo.OverrideIsTablet = true;
        Assert.Equal((FormFactor.Tablet, ClientId.AndroidPhone), (DeviceInfo.FormFactor, DeviceInfo.ClientId));
        DeviceInfo.OverrideIsTablet = false;
        Assert.Equal(FormFactor.Phone, DeviceInfo.FormFactor);
    }

    private sealed class FailingDevice() : DeviceInfoWrapper(new DeviceInfoDefault())
    {
        public string? Answer { get; set; }

        public override string? TimeZone => throw new IOException("no zone");

        public override string? CarrierName => Answer;

        public override string? LocaleCode => "";

        public override string? OperatingSystem => Answer ?? "";

        public override ClientId ClientId => ClientId.NoValue;

        public override double DeviceMemoryMB => -5;
    }
}
