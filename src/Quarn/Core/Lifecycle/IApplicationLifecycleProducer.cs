namespace Quarn.Core.Util;

/// <summary>For the program: tells the packages what happens to it.</summary>
public interface IApplicationLifecycleProducer
{
    void Start();

    /// <summary>Once a frame.</summary>
    void Update(float deltaTimeSeconds);

    void Pause(bool paused);

    void Stop();
}
