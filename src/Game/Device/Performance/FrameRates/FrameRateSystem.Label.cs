/*
 * Puts the measured frame rate on a label once a tap gesture has turned it on. Update first runs
 * FollowTaps, where a finished touch reaches TestPosition and enough quick taps reach
 * ToggleDisplayMode, then ShowRate, which notes the frame and writes the label. Frames are noted
 * and shown in FpsOnly mode alone. The average comes from a ring of the last 60 durations, while
 * minFps and maxBoggedFrames keep the worst values until ResetMaxValues.
 */
using Spirefold.Engine;

namespace Spirefold;

// The rate on the screen, for those who know where to tap.
public sealed partial class FrameRateSystem
{
    private const string SettingKey = "FpsSetting";
    private const int TargetRate = 60;
    private const int MinAcceptableRate = 55;
    private const float CornerBegins = 0.95f;

    private readonly int tapsNeeded;
    private readonly double tapSeconds;
    private readonly List<long> taps = [];

    // The last frames' durations, and their sum.
    private readonly float[] ring = new float[60];
    private double ringSum;
    private int ringFrames;
    private float lastFrameTime;
    private int maxBoggedFrames;
    private float minFps = TargetRate;
    private bool mayDisplay;

    public enum DisplayMode
    {
        Off = 0,
        FpsOnly = 1,
        Full = 2,
    }

    /// <summary>Where the rate is shown, if anywhere.</summary>
    public Label? FrameRateLabel { get; set; }

    public DisplayMode Mode { get; private set; }

    public bool EnableCorner { get; set; } = true;

    public void ResetMaxValues() => (maxBoggedFrames, minFps) = (0, TargetRate);

    /// <summary>At most 60.</summary>
    public float GetAverageFPSForDisplay() => ringSum > 0 ? (float)Math.Min(Math.Min(ringFrames, ring.Length) / ringSum, TargetRate) : 0;

    public float GetInstantaneousFPSForDisplay() => lastFrameTime > 0 ? Math.Min(1 / lastFrameTime, TargetRate) : 0;

    public Color GetFpsColor() => GetAverageFPSForDisplay() < MinAcceptableRate ? Color.Rgb(0xFF0000) : Color.Rgb(0xFFEB04);

    public void ToggleDisplayMode()
    {
        if (mayDisplay)
        {
            // Goes from Off to FpsOnly to Full and back to Off. The number is stored, so
            // renumbering the members would change what a saved setting means.
            Mode = Mode == DisplayMode.Full ? DisplayMode.Off : Mode + 1;
            Preferences.Set(SettingKey, (int)Mode);
            PlayerPrefsUtils.Save(nameof(FrameRateSystem));
        }
    }

    /// <summary>Enough taps in the top right corner, one soon after the other, change what is shown.</summary>
    public void TestPosition(float x, float y)
    {
        if (!EnableCorner || x <= CornerBegins * Screen.Width || y <= CornerBegins * Screen.Height)
        {
            return;
        }

        taps.Add(QuarnUtil.CurrentUnix);
        if (taps.Count < tapsNeeded)
        {
            return;
        }

        // The list is a sliding window. With 3 taps needed within 2 seconds, taps at 10, 13 and 14
        // span 4, so 10 is dropped; one more at 15 spans 2 and toggles.
        if (taps[^1] - taps[0] <= tapSeconds)
        {
            ToggleDisplayMode();
            taps.Clear();
        }
        else
        {
            taps.RemoveAt(0);
        }
    }

    /// <summary>
    /// Until the database raises Changed, mayDisplay stays false. A setting of 0 bars further
    /// toggling but leaves Mode as it is.
    /// </summary>
    private void OnExperimentOverridesChanged(object? sender, EventArgs? args) => mayDisplay = (int)protoDB.GetSetting(Settings.ShowFPSInProd) > 0;

    private void FollowTaps()
    {
        if (mayDisplay && Input.Touches is [{ Phase: TouchPhase.Ended, Position: var place }])
        {
            TestPosition(place.X, place.Y);
        }
    }

    private void ShowRate()
    {
        if (Mode == DisplayMode.FpsOnly && Host.Current is { HasFocus: true } && Clock.UnscaledDelta > 0.001f)
        {
            NoteFrame(Clock.UnscaledDelta);
        }

        if (FrameRateLabel is not { } label || label == null)
        {
            return;
        }

        var isShown = Mode == DisplayMode.FpsOnly;
        if (label.SceneObject.Active != isShown)
        {
            label.SceneObject.Active = isShown;
        }

        if (isShown && ringFrames > 0)
        {
            label.Text = $"{maxBoggedFrames} , {MathF.Round(minFps)} , {MathF.Round(GetAverageFPSForDisplay())}";
            label.Color = GetFpsColor();
        }
    }

    private void NoteFrame(float duration)
    {
        // Once 60 frames are in, the slot holds the oldest duration, which leaves the sum as the
        // new one enters. Before that it holds 0, so a part-filled ring needs no case of its own.
        ref var slot = ref ring[ringFrames++ % ring.Length];
        ringSum += duration - slot;
        slot = lastFrameTime = duration;
        var wanted = Math.Min(Screen.TargetFrameRate, TargetRate);
        // Counts the frames missed during this one: at a target of 30, a frame of 0.1 seconds runs
        // at 10, and 30 / 10 - 1 gives 2. It reads lastFrameTime, which must therefore be set
        // first.
        maxBoggedFrames = Math.Max(maxBoggedFrames, (int)(wanted / GetInstantaneousFPSForDisplay()) - 1);
        minFps = Math.Min(minFps, GetAverageFPSForDisplay());
    }
}
