using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Counts taps in a part of the screen, for what developers open by several quick ones.</summary>
public sealed class MultiTapHelper
{
    private readonly Queue<DateTimeOffset> _cornerPressTimestamps = [];

    /// <summary>True for the tap that completes them. The sides are shares of the screen; a tap outside begins anew.</summary>
    public bool TestPosition(Vector2 position, float left, float right, float bottom, float top, ModelRoot? modelRoot)
    {
        var place = position / new Vector2(Screen.Width, Screen.Height);
        if (place.X <= left || place.X >= right || place.Y <= bottom || place.Y >= top)
        {
            _cornerPressTimestamps.Clear();
            return false;
        }

        var now = Clock.UtcNow;
        _cornerPressTimestamps.Enqueue(now);
        if (_cornerPressTimestamps.Count < (int)modelRoot?.ProtoDB.GetSetting(Settings.TaptoggleDebugNumpresses))
        {
            return false;
        }

        if ((now - _cornerPressTimestamps.Dequeue()).TotalSeconds > (float)modelRoot?.ProtoDB.GetSetting(Settings.TaptoggleDebugTime))
        {
            return false;
        }

        _cornerPressTimestamps.Clear();
        return true;
    }
}
