using Quarn.Core.ProtoBuf;

namespace Spirefold;

[ProtoContract]
public sealed partial class ProtoAdvisor : ProtoData
{
    [ProtoMember(1)] public string? Name { get; set; }
    [ProtoMember(2)] public string? Job { get; set; }
    [ProtoMember(3)] public string? ShortName { get; set; }
    [ProtoMember(6)] public string? UIVisual { get; set; }
    [ProtoMember(7)] public string? HUDCardVisual { get; set; }
    [ProtoMember(8)] public string? UnlockVisual { get; set; }
}
