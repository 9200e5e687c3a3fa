namespace Quarn.Qdk.Services.Common;

/// <summary>A player id with the network under which it was found.</summary>
public readonly struct PidInfo(Snid snid, Pid pid)
{
    public Snid Snid { get; } = snid;

    public Pid PlayerId { get; } = pid;

    public override string ToString() => $"snid = {Snid}, pid = {PlayerId}";
}
