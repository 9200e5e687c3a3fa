namespace Quarn.Core.Util;

/// <summary>For the packages: what happens to the program.</summary>
public interface IApplicationLifecycleConsumer
{
    event Action Started;

    /// <summary>Once a frame, with its time in seconds.</summary>
    event Action<float> Updated;

    event Action<bool> Paused;

    event Action Stopped;
}
