using Quarn.Core.QLogger;

namespace Quarn.Core.Util;

/// <summary>Passes start, frames, pauses and the end of the program to every listener; one that throws does not stop the others.</summary>
public class ApplicationLifecycle : IApplicationLifecycleProducer, IApplicationLifecycleConsumer
{
    public event Action? Started;

    public event Action<float>? Updated;

    public event Action<bool>? Paused;

    public event Action? Stopped;

    public void Start() => Started.SafeInvoke(Log<ApplicationLifecycle>.Instance);

    public void Update(float deltaTimeSeconds) => Updated.SafeInvoke(Log<ApplicationLifecycle>.Instance, deltaTimeSeconds);

    public void Pause(bool paused) => Paused.SafeInvoke(Log<ApplicationLifecycle>.Instance, paused);

    public void Stop() => Stopped.SafeInvoke(Log<ApplicationLifecycle>.Instance);
}
