using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>The music of a city from a city score on.</summary>
[ProtoContract]
public sealed partial class ProtoMapMusic : ProtoData
{
    [ProtoMember(2)] public int CityScore { get; set; }

    /// <summary>Ids of <see cref="ProtoSound"/>.</summary>
    [ProtoMember(3)] public string[]? SoundIDPlaylist { get; set; }
}
