using Spirefold.Engine;

namespace Spirefold;

// The phases of play that are measured, and the loading screens between them.
public sealed partial class PerformanceSystem
{
    private const string PlayPhase = "play_panel";
    private const string LevelPhase = "level";
    private const float LoadingStep = 1;

    // What a new phase loads in its first seconds is no measure of it.
    private const float SettlingSeconds = 3;

    private string trackingName = "";

    /// <summary>The city is what the player sees.</summary>
    public void OnMainMenuState()
    {
        SetTrackingFPS(PlayPhase);
        EnterGameModeAndApplyPerfTierSettings();
    }

    /// <summary>From now on frames count for a phase of their own.</summary>
    public void StartFpsTrackingMode(string name)
    {
        OnStateChangedTrackStat();
        SetTrackingFPS(name);
    }

    /// <summary>Back to the city, unless another phase has begun.</summary>
    public void StopFpsTrackingMode(string name)
    {
        if (name == trackingName)
        {
            StartFpsTrackingMode(PlayPhase);
        }
    }

    public void ResetFpsMaxValues()
    {
        frameRateSystem.ResetMaxValues();
        routineHost.After(SettlingSeconds, frameRateSystem.ResetMaxValues);
    }

    private void SetTrackingFPS(string name)
    {
        trackingName = name;
        GameIsInteractive = name.Contains(LevelPhase, StringComparison.Ordinal);
        frameRateSystem.SetTrackingFPS(name, protoDB.GetSetting(Settings.PerformanceTiersMenuRecalibrationSecs), preserveLastData: false);
    }

    private void OnAnySceneChanged(object? sender, EventArgs? args)
    {
        if (IsInitialized && !sceneTransitionHelper.AnyScene.Value)
        {
            OnMainMenuState();
        }
    }

    private void OnLoadingScreenTargetRatioChanged(object? sender, EventArgs? args)
    {
        SetFrameSkippingState(forceFrameSkipping: false);
        if (loadingScreenSystem.TargetRatio.Value > 0.5f)
        {
            frameRateSystem.EnableCollection = false;
        }
        else
        {
            routineHost.StartRoutine(OptimizeParticleSystems());
        }
    }

    private void OnLoadingScreenShowingChanged(object? sender, EventArgs? args)
    {
        if (loadingScreenSystem.Showing.Value)
        {
            Clock.MaxDelta = LoadingStep;
            FpsTrackingEnabled = false;
            OnStateChangedTrackStat();
            if (GameIsInteractive)
            {
                DumpGraveyard();
            }
        }
        else
        {
            ResetFrameSkippingState();
            frameRateSystem.EnableCollection = true;
        }
    }
}
