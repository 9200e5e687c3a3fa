using Spirefold.Engine;

namespace Spirefold;

using Level = KvPerformanceManager.DevicePerformanceLevel;

// Which tier a run begins in, and what a tier does.
public sealed partial class PerformanceSystem
{
    private const string StartingTierKey = "StartingTierDefault";
    private const string EndingTierKey = "EndingTierDefault";
    private const string LastDpiKey = "LastDPI";

    private Tier[] tiers = [];
    private PerformanceTuning? tuning;
    private Tier? defaultTier;
    private Tier? currentTier;

    // Of the part of play that runs, or of the run before.
    private Tier? startingTier;
    private Tier? endingTier;
    private float lastDpi;
    private float dpi;
    private float resolutionShare = 1;
    private (int Width, int Height, float Density) measuredScreen;

    private bool UsesTiers => settings.PerformanceTiersEnabled;

    private bool AllowsRenderTexture => protoDB.GetSetting(Settings.PerformanceManagerAllowRt)?.stringValue == "1";

    /// <summary>-1 without tiers. The higher it is, the simpler is the picture.</summary>
    public int GetCurrentPerfTierIndex() => currentTier?.TierIndex ?? -1;

    public void ApplyPerfTierSettings(Tier? tier)
    {
        if (tier is null)
        {
            return;
        }

        CurrentDevicePerfLevel = DebugDplOverride != Level.DPL_UnAssigned ? DebugDplOverride : tier.Dpl;
        SetFrameRate(tier.TargetRackFPS, tier.FrameSkipMode);
        currentTier = endingTier = tier;
        ApplyRenderScale();
        SetQualityLevel(CurrentDevicePerfLevel);
    }

    /// <summary>Neighbours in the table; at its ends nothing changes, and the answer is false.</summary>
    public bool AdjustPerfTier(int indexAdjustment)
    {
        if (!UsesTiers || currentTier is null || FindTier(currentTier.TierIndex + indexAdjustment) is not { } tier || tier == currentTier)
        {
            return false;
        }

        ApplyPerfTierSettings(tier);
        return true;
    }

    private void InitializeTiers()
    {
        tuning = PerformanceTuning.For(machine, settings.ClassificationRulesJSON);
        tiers = PerformanceTuning.MakeTiers(machine, settings.TierOverrideRulesJSON);
        defaultTier = currentTier = FindTier(tuning.DefaultTierIndex);
        (CameraRTController.MinShortSide, CameraRTController.MaxShortSide) = (tuning.RenderMinHeight, tuning.RenderMaxHeight);
        LoadHistory();
        dpi = ChooseDpi();
        FollowScreen();
        ApplyPerfTierSettings(ChooseTier());
    }

    /// <summary>A new part of play begins one step from where the last one began, towards where that one ended.</summary>
    private void EnterGameModeAndApplyPerfTierSettings()
    {
        if (!UsesTiers)
        {
            return;
        }

        SaveHistory();
        ApplyPerfTierSettings(ChooseTier());
        startingTier = endingTier;
        (stepUps, stepDowns) = (0, 0);
    }

    private Tier? FindTier(int index) => tiers is [] ? null : tiers[Math.Clamp(index, 0, tiers.Length - 1)];

    private Tier? ChooseTier() => tuning!.AllowStep && startingTier is { } start && endingTier is { } end
        ? FindTier(start.TierIndex + Math.Sign(end.TierIndex - start.TierIndex))
        : defaultTier;

    private void LoadHistory()
    {
        var (start, end) = (Preferences.GetInt(StartingTierKey, -1), Preferences.GetInt(EndingTierKey, -1));
        (startingTier, endingTier) = start >= 0 && end >= 0 ? (FindTier(start), FindTier(end)) : (null, null);
        lastDpi = Preferences.GetFloat(LastDpiKey);
    }

    private void SaveHistory()
    {
        if (startingTier is { } start && endingTier is { } end)
        {
            Preferences.Set(StartingTierKey, start.TierIndex);
            Preferences.Set(EndingTierKey, end.TierIndex);
        }

        lastDpi = ScreenUtil.GetScreenDPI() * resolutionShare;
        Preferences.Set(LastDpiKey, lastDpi);
        PlayerPrefsUtils.Save("PerfTiers");
    }

    /// <summary>Follows the tiers of the run before, unless the settings fix it.</summary>
    private float ChooseDpi()
    {
        var usual = tuning!.DPIFactor == 0 ? tuning.ClassDPI : Math.Min(tuning.MaxDPI, ScreenUtil.GetScreenDPI()) * tuning.DPIFactor;
        if (lastDpi <= 0 || settings.TierDPIChangeFixed || startingTier is not { } start || endingTier is not { } end)
        {
            return usual;
        }

        return start.DpiAdjust >= 1 && end.DpiAdjust >= 1 ? lastDpi + tuning.DPIStep
            : start.DpiAdjust < 0 || end.DpiAdjust < 0 ? lastDpi - tuning.DPIStep
            : usual;
    }

    /// <summary>Keeps the shorter side within the bounds of the rules, and never asks for more than the display has.</summary>
    private float ClampDpi(float wanted)
    {
        var (own, side) = (ScreenUtil.GetScreenDPI(), Math.Min(Screen.Width, Screen.Height));
        wanted = Math.Min(Math.Max(wanted, tuning!.MinDPI), tuning.MaxDPI);
        wanted = Math.Min(Math.Max(wanted, own * tuning.ScreenMinHeight / side), own * tuning.ScreenMaxHeight / side);
        return Math.Min(wanted, own);
    }

    /// <summary>Windows grow, shrink, and move to other displays.</summary>
    private void FollowScreen()
    {
        var screen = (Screen.Width, Screen.Height, Screen.Density);
        if (UsesTiers && IsInitialized && screen != measuredScreen)
        {
            measuredScreen = screen;
            resolutionShare = ClampDpi(dpi) / ScreenUtil.GetScreenDPI();
            ApplyRenderScale();
        }
    }

    /// <summary>The window keeps its pixels: sharpness and render scale both come down to the size of the 3D view's picture.</summary>
    private void ApplyRenderScale()
    {
        var scale = !AllowsRenderTexture || currentTier is null ? 1 : tuning!.RenderScale != 0 ? tuning.RenderScale : currentTier.RenderTargetScale;
        CameraRTController.ResolutionScale = scale * resolutionShare;
    }
}
