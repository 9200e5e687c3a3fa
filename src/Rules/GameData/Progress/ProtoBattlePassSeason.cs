/*
 * Gives a battle pass season its start, its end and its number of tasks.
 */
using Quarn.Core.ProtoBuf;

namespace Spirefold;

[ProtoContract]
public sealed partial class ProtoBattlePassSeason : ProtoData
{
    [ProtoMember(1)] public DateTimeOffset StartTime { get; set; }
    [ProtoMember(2)] public DateTimeOffset EndTime { get; set; }
    [ProtoMember(3)] public int SeasonTaskCount { get; set; }
}
