using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>A sample of a record that resolves a reference to another record when the data is loaded.</summary>
[ProtoContract]
public sealed partial class ProtoCyclicFixupExample : ProtoData
{
    [ProtoMember(1)] public string? StrRef { get; set; }
    [ProtoMember(2)] public string? Data { get; set; }
}
