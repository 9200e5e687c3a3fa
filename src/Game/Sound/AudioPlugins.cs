using Spirefold.Engine;

namespace Spirefold;

/// <summary>What can be told of the device's own sound. A desktop keeps its volume and its plugs to itself.</summary>
public static class AudioPlugins
{
    /// <summary>0..100: how much of the device's volume the game takes.</summary>
    public static float GetDeviceVolume() => SoundOutput.Volume * 100;

    public static bool GetHeadsetPluggedIn() => false;
}
