using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>Names a localized object, such as a name with its grammatical forms.</summary>
[ProtoContract]
public sealed partial class LocalizedObjectReference
{
    [ProtoMember(1)] public string? Package { get; set; }
    [ProtoMember(2)] public string? Key { get; set; }
}
