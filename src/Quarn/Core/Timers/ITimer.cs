namespace Quarn.Core.Util;

/// <summary>Runs an action once after a delay; also again, when restarted.</summary>
public interface ITimer
{
    void Cancel();

    void RestartWithTime(TimeSpan newTime);
}
