namespace Quarn.Core.Util;

/// <summary>Raises an event again and again.</summary>
public interface IHeartBeat
{
    event Action HeartBeat;
}
