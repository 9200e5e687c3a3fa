namespace Quarn.Qdk.Services.Common;

/// <summary>An account id with the network under which it was found.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public readonly struct QidInfo(Snid snid, Qid qid)
{
    public Snid Snid { get; } = snid;

    public Qid Qid { get; } = qid;

    public override string ToString() => $"snid = {Snid}, qid = {Qid}";
}
