/*
 * Reports how phases of play performed to the statistics service, and describes the device to the
 * remote log. OnStateChangedTrackStat handles the phase that ends: it passes a level to
 * TrackInLevelStats, reports other phases itself, and both ways use TrackCounter for the details
 * of the frame counter. It reads trackingName, GameIsInteractive and the counter as they stand, so
 * it has to run before SetTrackingFPS replaces them. LogPerfInfoToSplunk works apart from this,
 * with the facts that DescribeDevice gathers.
 */
using System.Globalization;
using Quarn.Core.Platform;
using Spirefold.Engine;

namespace Spirefold;

// What the services hear of it.
public sealed partial class PerformanceSystem
{
    private const int FewestFrames = 30;

    // Of the screen's edge, by which a safe area may differ without a notch.
    private const float NotchSlack = 4;

    /// <summary>
    /// Read when the object is built, so the log can set this size beside the one the screen has
    /// later.
    /// </summary>
    private readonly (int Width, int Height) initialSize = (Screen.Width, Screen.Height);
    private int reportedFrameCount;

    /// <summary>One count of the performance of this device.</summary>
    public static void TrackStat(string kingdom, string? phylum, double value, string? milestone = null) => StatManager.TrackCount(
        "performance", kingdom, phylum, Device.Model, Device.OperatingSystem, Device.ApplicationVersion, milestone, (int)Math.Round(value));

    /// <summary>Reports the phase that ends. One that has hardly begun isn't worth it.</summary>
    private void OnStateChangedTrackStat()
    {
        var frames = frameRateSystem.GetFrameCount();
        // An unchanged count is taken as a phase already reported. The loading screen reports a
        // phase and stops the counting, so when StartFpsTrackingMode calls again, the count is
        // still the same.
        if (frames < FewestFrames || frames == reportedFrameCount)
        {
            return;
        }

        reportedFrameCount = frames;
        var fps = frameRateSystem.GetFps();
        // With no phase named, only the dpl count at the end goes out.
        if (trackingName.Length > 0)
        {
            KvCrashReportingManager.LeaveBreadcrumb($" Leaving {trackingName}");
            if (GameIsInteractive)
            {
                TrackInLevelStats(fps);
            }
            else
            {
                TrackStat("fps_" + trackingName, null, fps, TargetFrameRate.ToString(CultureInfo.InvariantCulture));
                TrackCounter(null, "out_rack");
            }
        }

        TrackStat("dpl", CurrentDevicePerfLevel.ToString(), (int)CurrentDevicePerfLevel, trackingName);
    }

    private void TrackInLevelStats(float fps)
    {
        const string Milestone = "in_rack";
        // Cuts off "level" and one separator: "level_12" leaves "12". The Min keeps the range
        // valid for a bare "level", which leaves an empty text.
        TrackStat("fps_level", trackingName[Math.Min(LevelPhase.Length + 1, trackingName.Length)..], fps, Milestone);
        TrackCounter("", Milestone);
        if (frameRateSystem.FrameCounter(trackingName) is { } counter)
        {
            foreach (var band in Enum.GetValues<FrameRateBand>())
            {
                // The statistic takes its name from the enum member, as in "poor_band", so
                // renaming a member renames what is reported. Each frame falls into one band, so
                // the shares add up to about 100.
                TrackStat($"{band.ToString().ToLowerInvariant()}_band", "", counter.GetBandPercentage(band), Milestone);
            }
        }
    }

    private void TrackCounter(string? phylum, string milestone)
    {
        if (frameRateSystem.FrameCounter(trackingName) is not { } counter)
        {
            return;
        }

        Track("fps_interactive", counter.GetInteractiveFPS());
        Track("fps_non_interactive", counter.GetNonInteractiveFPS());
        // TrackStat rounds to whole numbers, so a share of 0.4 percent is sent as 0.
        Track("dropped_frames", counter.GetDroppedFramePercentage());
        // HighestDeltaTime starts at float.MinValue and first gets a real value after 300 frames.
        // A phase of 200 frames is reported without best and worst rates, which would otherwise be
        // worked out from the starting values.
        if (counter.HighestDeltaTime > 0)
        {
            // The shortest frame gives the best rate: 0.02 seconds make 50 frames a second.
            Track("best_fps", 1 / counter.LowestDeltaTime);
            Track("worst_fps", 1 / counter.HighestDeltaTime);
        }

        Track("consec_dropped", counter.HighestConsecutiveDroppedFrameCount);
        if (!GameIsInteractive)
        {
            Track("levelLoadTime", counter.LoadTime);
        }

        void Track(string kingdom, double value) => TrackStat(kingdom, phylum, value, milestone);
    }

    /// <summary>Describes one device in so many to the remote log, so that rules can be written for it.</summary>
    private void LogPerfInfoToSplunk()
    {
        // The sample rate picks which sessions send the description; the rest leave before
        // anything is gathered.
        if (GameComponent.InstanceOrNull is null || !KvDebugLog.GetSplunkQRTSample(Settings.SplunkPerfInfoSampleRate, 0))
        {
            return;
        }

        // The facts come from many sources, and one that throws must not stop the caller. The
        // exception is logged as an event of its own instead.
        try
        {
            KvDebugLog.SplunkLog("DevicePerfInfo.v01", "", extraKVPs: DescribeDevice());
        }
        catch (Exception exception)
        {
            KvDebugLog.SplunkLog("LogPerfInfoToSplunkException", exception.ToString());
        }
    }

    /// <summary>
    /// Either direction is enough. On a screen 1080 wide, a safe width of 1076 still counts as no
    /// notch, and 1075 counts as one.
    /// </summary>
    private static bool HasAutoDetectedNotch() =>
        Screen.SafeArea.Width + NotchSlack < Screen.Width || Screen.SafeArea.Height + NotchSlack < Screen.Height;

    private Dictionary<string, string> DescribeDevice()
    {
        var (card, game) = (GraphicsCard.Current, ModelRoot.Instance);
        var facts = new Dictionary<string, object?>
        {
            ["deviceUID"] = game.DeviceInformation.DeviceUniqueIdentifier,
            ["deviceNameSys"] = machine.Model,
            ["os"] = Device.OperatingSystem,
            ["sysMem"] = machine.MemoryMB,
            ["cpuCount"] = Environment.ProcessorCount,
            ["cpuType"] = System.Runtime.InteropServices.RuntimeInformation.ProcessArchitecture,
            ["cpuFreq"] = Device.ProcessorMHz,
            ["gpuName"] = card.Name,
            ["gpuMem"] = card.MemoryMB,
            ["gpuType"] = "OpenGL",
            ["gpuVersion"] = card.Version,
            ["gpuVendor"] = card.Vendor,
            ["gpuShaderLevel"] = card.ShaderLevel,
            ["gpuMT"] = false,
            ["gpuMaxTSize"] = card.MaxTextureSize,
            ["texFormats"] = string.Join(' ', card.TextureFormats),
            ["nativeWidth"] = UIHelper.NativeResolution.Width,
            ["nativeHeight"] = UIHelper.NativeResolution.Height,
            ["nativeSafeWidth"] = Screen.SafeArea.Width,
            ["nativeSafeHeight"] = Screen.SafeArea.Height,
            ["pmInitialWidth"] = initialSize.Width,
            ["pmInitialHeight"] = initialSize.Height,
            ["currentWidth"] = Screen.Width,
            ["currentHeight"] = Screen.Height,
            ["autoNotch"] = HasAutoDetectedNotch(),
            ["nativeDpi"] = Screen.Density,
            ["screenUtilDpi"] = ScreenUtil.GetScreenDPI(),
            ["rtResolutionScale"] = CameraRTController.ResolutionScale,
            ["qcDeviceMem"] = game.DeviceInformation.DeviceMemoryMB,
            ["qcDpi"] = game.DeviceInformation.ScreenDpi,
            ["qlocLocale"] = ClientPackages.Instance.Localization.LocaleSelector.CurrentLocale.Code,
            ["cultureLocale"] = CultureInfo.CurrentUICulture.Name,
            ["dbMatched"] = device is not null,
        };
        // These keys exist only when a record was found; dbMatched tells the two cases apart.
        if (device is { } record)
        {
            facts["dbId"] = record.id;
            facts["dbModel"] = record.model;
            facts["dbDpiCap"] = record.DPICap;
            facts["dbNoShadow"] = record.forceNoShadow;
            facts["dbHasNotch"] = record.hasNotch;
            facts["dbRTT"] = record.renderToTexture;
            facts["dbDeviceDpl"] = record.devicePerformanceLevel;
            facts["dbReducedAudio"] = record.useReducedAudio;
        }

        // The log takes texts only. A fact that is null keeps its key and gets an empty text, as
        // dbModel does for a record without a model.
        return facts.ToDictionary(static f => f.Key, static f => Convert.ToString(f.Value, CultureInfo.CurrentCulture) ?? "");
    }
}
