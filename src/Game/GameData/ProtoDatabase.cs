using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>All game data, by record id. A game-data file holds one of these.</summary>
[ProtoContract]
public partial class ProtoDatabase
{
    /// <summary>In the order of the file, on which some picks depend. A record is null where the file names an id and nothing else.</summary>
    [ProtoMember(1)] public Dictionary<string, ProtoData?> Data { get; set; } = [];
}
