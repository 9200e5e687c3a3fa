using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>An experiment that players are assigned to by variant.</summary>
[ProtoContract]
public sealed partial class ProtoOxaExperiment : ProtoData
{
    [ProtoMember(2)] public string? defaultValue;
}
