using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>A named tuning value, held as text whatever its type.</summary>
[ProtoContract]
public sealed partial class ProtoSetting : ProtoData
{
    [ProtoMember(2)] public string? stringValue;
    [ProtoMember(4)] public string? comment;
}
