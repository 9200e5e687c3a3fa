using Spirefold.Engine;

namespace Spirefold;

using Level = KvPerformanceManager.DevicePerformanceLevel;

/// <summary>What the game asks of the device, whichever way that was decided.</summary>
public abstract class PerformanceSystemBase
{
    private const int GraveyardObjectLimit = 100;
    private const float LongestStep = 0.1f;

    private readonly List<(EngineObject Object, double Due)> delayed = [];
    private SceneObject? graveyard;
    private int graveyardCount;

    public event Action? OnDevicePerformanceLevelChanged;

    /// <summary>What a frame that took too long does to the game: it skips ahead, or slows down.</summary>
    public enum eFrameSkippingMode
    {
        NA = 0,
        FrameSkippingOnly = 1,
        FrameSkippingAndBog = 2,
        BogOnly = 3,
    }

    public Level CurrentDevicePerfLevel { get; protected set; } = Level.DPL_High;

    public bool FpsTrackingEnabled { get; protected set; }

    /// <summary>The player plays a level.</summary>
    public bool GameIsInteractive { get; protected set; }

    /// <summary>Seconds for each frame.</summary>
    public float GetTargetFrameRate => 1f / TargetFrameRate;

    protected int TargetFrameRate { get; private set; } = 60;

    protected eFrameSkippingMode FrameSkippingMode { get; private set; }

    public Level GetDevicePerformanceLevel() => CurrentDevicePerfLevel;

    /// <summary>Each frame.</summary>
    public virtual void Update()
    {
        for (var i = delayed.Count - 1; i >= 0; i--)
        {
            if (delayed[i].Due < Clock.Game)
            {
                var doomed = delayed[i].Object;
                delayed.RemoveAt(i);
                KillObject(doomed);
            }
        }
    }

    /// <param name="forceFrameSkipping">Off, a slow frame may slow the game down, if its mode allows that.</param>
    public void SetFrameSkippingState(bool forceFrameSkipping)
    {
        if (FrameSkippingMode == eFrameSkippingMode.NA)
        {
            return;
        }

        var bogs = FrameSkippingMode == eFrameSkippingMode.BogOnly || (!forceFrameSkipping && FrameSkippingMode == eFrameSkippingMode.FrameSkippingAndBog);
        Clock.MaxDelta = bogs ? GetTargetFrameRate : LongestStep;
    }

    public void ResetFrameSkippingState() => SetFrameSkippingState(FrameSkippingMode == eFrameSkippingMode.FrameSkippingOnly);

    /// <summary>Objects are parked there instead of being destroyed one by one during play. A new one ends those of the old.</summary>
    public void CreateGraveyardObject()
    {
        DumpGraveyard();
        graveyard = new SceneObject("ObjectGraveyard") { SurvivesLoads = true };
    }

    /// <summary>Until there is a new one, objects are destroyed at once.</summary>
    public void DumpGraveyard()
    {
        if (graveyard is { } full && full != null)
        {
            full.Destroy();
        }

        (graveyard, graveyardCount) = (null, 0);
    }

    /// <param name="obj">A scene object or a component, whose scene object goes with it.</param>
    /// <param name="delay">Seconds of game time.</param>
    public void KillObject(EngineObject obj, float delay = 0)
    {
        if (delay > 0)
        {
            delayed.Add((obj, Clock.Game + delay));
            return;
        }

        if (obj == null)
        {
            return;
        }

        if (graveyard is not { } parking || parking == null || (obj as SceneObject ?? (obj as Component)?.SceneObject) is not { } body)
        {
            obj.Destroy();
            return;
        }

        body.Active = false;
        body.Transform.SetParent(parking.Transform);
        if (++graveyardCount >= GraveyardObjectLimit)
        {
            CreateGraveyardObject();
        }
    }

    protected void RaiseLevelChanged() => OnDevicePerformanceLevelChanged?.Invoke();

    /// <summary>Whether frames also wait for the display is left to the window, which would tear the picture without.</summary>
    protected void SetFrameRate(int framesPerSecond, eFrameSkippingMode mode)
    {
        TargetFrameRate = Math.Max(framesPerSecond, 1);
        FrameSkippingMode = mode;
        Screen.TargetFrameRate = TargetFrameRate;
        ResetFrameSkippingState();
    }
}
