using Spirefold.Engine;

namespace Spirefold;

using Level = KvPerformanceManager.DevicePerformanceLevel;

/// <summary>
/// Fits what is drawn to what the device can do. With tiers, the machine is classified by rules, and play moves it up and down by the
/// frame rate that it reaches. Without them, a record of the device decides.
/// </summary>
public sealed partial class PerformanceSystem : PerformanceSystemBase, IDisposable
{
    private readonly Component routineHost;
    private readonly IProtoDatabase protoDB;
    private readonly SceneTransitionHelper sceneTransitionHelper;
    private readonly LoadingScreenSystem loadingScreenSystem;
    private readonly FrameRateSystem frameRateSystem;
    private readonly MachineFacts machine;
    private TierData settings;
    private bool isDisposed;

    /// <param name="routineHost">Lives as long as the game.</param>
    /// <param name="protoDB">Holds the rules.</param>
    /// <param name="sceneTransitionHelper">Tells when the city is back.</param>
    /// <param name="loadingScreenSystem">Hides what is measured, and what changes.</param>
    /// <param name="frameRateSystem">Measures.</param>
    /// <param name="machine">This one, unless another is to be simulated.</param>
    public PerformanceSystem(
        Component routineHost,
        IProtoDatabase protoDB,
        SceneTransitionHelper sceneTransitionHelper,
        LoadingScreenSystem loadingScreenSystem,
        FrameRateSystem frameRateSystem,
        MachineFacts? machine = null)
    {
        this.routineHost = routineHost;
        this.protoDB = protoDB;
        this.sceneTransitionHelper = sceneTransitionHelper;
        this.loadingScreenSystem = loadingScreenSystem;
        this.frameRateSystem = frameRateSystem;
        this.machine = machine ?? MachineFacts.OfThisMachine;
        frameRateSystem.SetPerformanceSystem(this);
        CreateGraveyardObject();
        sceneTransitionHelper.AnyScene.Changed += OnAnySceneChanged;
        loadingScreenSystem.Showing.Changed += OnLoadingScreenShowingChanged;
        loadingScreenSystem.TargetRatio.Changed += OnLoadingScreenTargetRatioChanged;
        KvEngineNotifications.CalibrationRefreshed += CalibrateCurrentDevicePerformanceLevel;
    }

    /// <summary>What the rules make of a machine.</summary>
    public enum PerfLevelEnum
    {
        Low = 0,
        Medium = 1,
        High = 2,
    }

    public bool IsInitialized { get; private set; }

    public bool RackParticlesEnabled { get; set; } = true;

    public float CurrentRenderingScale => CameraRTController.ClampedResolutionScale;

    /// <summary>A developer's choice, over all others; unassigned for none.</summary>
    public Level DebugDplOverride
    {
        get;
        set
        {
            field = value;
            Preferences.Set("DPLOverride", (int)value);
            PlayerPrefsUtils.Save(nameof(DebugDplOverride));
        }
    } = Level.DPL_UnAssigned;

    /// <summary>The first time when the start's loading screen goes, and again when the settings have changed.</summary>
    public void Initialize()
    {
        var current = TierData.Read(protoDB);
        var isFirst = !IsInitialized;
        if (!isFirst && current == settings)
        {
            return;
        }

        (settings, IsInitialized) = (current, true);
        if (settings.PerformanceTiersEnabled)
        {
            InitializeTiers();
        }
        else
        {
            InitializeLevel();
        }

        LogPerfInfoToSplunk();
        if (isFirst)
        {
            // The loading screen was there a moment ago: nobody has seen the city in another quality.
            ShowQualityNow();
            OnMainMenuState();
            ResetFpsMaxValues();
            protoDB.Changed += OnProtoDbChanged;
        }
    }

    /// <summary>The level that the device was classified at.</summary>
    public Level GetDefaultDpl() => DebugDplOverride != Level.DPL_UnAssigned ? DebugDplOverride : defaultTier?.Dpl ?? deviceLevel;

    public Level GetDefaultOrCurrentDpl(bool useDefault) => useDefault ? GetDefaultDpl() : CurrentDevicePerfLevel;

    public bool ShouldUseLowResImpactText() => device?.useLowResImpactText ?? tuning?.HasLowResImpactText ?? false;

    public bool UseReducedAudio() => device?.useReducedAudio ?? tuning?.HasReducedAudio ?? false;

    public override void Update()
    {
        FpsTrackingEnabled |= trackingName.Length > 0;
        base.Update();
    }

    public void LateUpdate()
    {
        FollowScreen();
        EaseQuality();
    }

    public void Dispose()
    {
        if (isDisposed)
        {
            return;
        }

        (isDisposed, IsInitialized) = (true, false);
        sceneTransitionHelper.AnyScene.Changed -= OnAnySceneChanged;
        loadingScreenSystem.Showing.Changed -= OnLoadingScreenShowingChanged;
        loadingScreenSystem.TargetRatio.Changed -= OnLoadingScreenTargetRatioChanged;
        KvEngineNotifications.CalibrationRefreshed -= CalibrateCurrentDevicePerformanceLevel;
        protoDB.Changed -= OnProtoDbChanged;
        DumpGraveyard();
    }

    private void OnProtoDbChanged(object? sender, EventArgs? args)
    {
        if (protoDB.IsLoaded.Value)
        {
            Initialize();
        }
    }
}
