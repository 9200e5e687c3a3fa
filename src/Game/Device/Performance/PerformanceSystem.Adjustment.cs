using Profiling;

namespace Spirefold;

using Level = KvPerformanceManager.DevicePerformanceLevel;

// What the measured frame rate changes during play.
public sealed partial class PerformanceSystem
{
    private const int LevelChangeLength = 4;

    // A step up after one down is likely to be taken back: it has to be earned by that many times as much fast play.
    private const int PatienceAfterStepDown = 10;

    private bool trendsDown;
    private int trendCount;
    private int stepUps;
    private int stepDowns;

    /// <param name="calibrationIntervalFPS">Frames a second since the last time.</param>
    /// <param name="reportStats">Whether a change of level is worth a record.</param>
    public void CalibrateCurrentDevicePerformanceLevel(float calibrationIntervalFPS, bool reportStats)
    {
        if (!IsInitialized || Profiler.Enabled || DebugMenu.IsOpen)
        {
            return;
        }

        if (UsesTiers)
        {
            CalibrateCurrentPerformanceTier(calibrationIntervalFPS);
        }
        else
        {
            CalibrateLevel(calibrationIntervalFPS, reportStats);
        }
    }

    private static float GetDesiredMinimumFPS(Level level) => level switch
    {
        Level.DPL_Lowest or Level.DPL_UnAssigned => 0,
        Level.DPL_Low => 22.5f,
        _ => 27,
    };

    private void CalibrateCurrentPerformanceTier(float fps)
    {
        if (tuning is not { AllowStep: true } || DebugDplOverride != Level.DPL_UnAssigned)
        {
            return;
        }

        var isSlow = fps < tuning.PoorFPSScale * TargetFrameRate;
        if (!isSlow && fps <= tuning.GoodFPSScale * TargetFrameRate)
        {
            ResetTrend();
            return;
        }

        NoteTrend(isSlow);
        if (trendCount <= tuning.TierChangeLength * (isSlow || stepDowns == 0 ? 1 : PatienceAfterStepDown))
        {
            return;
        }

        trendCount = 0;
        if (isSlow && stepDowns < tuning.MaxStepDowns && AdjustPerfTier(1))
        {
            stepDowns++;
            SaveHistory();
        }
        else if (!isSlow && stepUps < tuning.MaxStepUps && AdjustPerfTier(-1))
        {
            stepUps++;
            SaveHistory();
        }
    }

    /// <summary>It only ever falls: fast play says nothing about the next level.</summary>
    private void CalibrateLevel(float fps, bool reportStats)
    {
        if (fps >= GetDesiredMinimumFPS(CurrentDevicePerfLevel))
        {
            ResetTrend();
            return;
        }

        NoteTrend(isSlow: true);
        if (trendCount >= LevelChangeLength)
        {
            trendCount = 0;
            SetDevicePerformanceLevel(CurrentDevicePerfLevel - 1, GameIsInteractive, reportStats);
        }
    }

    private void NoteTrend(bool isSlow)
    {
        trendCount = isSlow == trendsDown ? trendCount + 1 : 1;
        trendsDown = isSlow;
    }

    private void ResetTrend() => (trendsDown, trendCount) = (false, 0);
}
