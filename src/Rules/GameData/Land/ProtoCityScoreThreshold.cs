using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>Prices and rewards from a city score on, up to the next threshold.</summary>
[ProtoContract]
public sealed partial class ProtoCityScoreThreshold : ProtoData
{
    [ProtoMember(1)] public long Score { get; set; }
    [ProtoMember(2)] public float MergeCostCoefficient { get; set; }

    /// <summary>By currency id.</summary>
    [ProtoMember(3)] public Dictionary<string, float>? HeroRewardCoefficients { get; set; }

    /// <summary>The highest band that the score reaches; the lowest when it reaches none.</summary>
    public static ProtoCityScoreThreshold? ByScore(long score, IProtoDatabaseFixupMapper database) =>
        database.GetDataByType<ProtoCityScoreThreshold>().Values.HighestReached(static t => t.Score, score);
}
