using Spirefold.Engine;

namespace Spirefold;

/// <summary>Fits what is drawn to what the device can do.</summary>
public sealed class PerformanceSystem(
    Component routineHost,
    IProtoDatabase protoDB,
    SceneTransitionHelper sceneTransitionHelper,
    LoadingScreenSystem loadingScreenSystem,
    FrameRateSystem frameRateSystem) : IDisposable
{
    public event Action? OnDevicePerformanceLevelChanged;

    public Component RoutineHost { get; } = routineHost;

    public IProtoDatabase ProtoDB { get; } = protoDB;

    public SceneTransitionHelper SceneTransitionHelper { get; } = sceneTransitionHelper;

    public LoadingScreenSystem LoadingScreenSystem { get; } = loadingScreenSystem;

    public FrameRateSystem FrameRateSystem { get; } = frameRateSystem;

    public KvPerformanceManager.DevicePerformanceLevel CurrentDevicePerfLevel { get; private set; } = KvPerformanceManager.DevicePerformanceLevel.DPL_High;

    public bool IsInitialized { get; private set; }

    public void Initialize() => IsInitialized = true;

    public void SetDevicePerformanceLevel(KvPerformanceManager.DevicePerformanceLevel level)
    {
        CurrentDevicePerfLevel = level;
        OnDevicePerformanceLevelChanged?.Invoke();
    }

    public void Update()
    {
    }

    public void LateUpdate()
    {
    }

    public void Dispose() => IsInitialized = false;
}
