using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>Tutorial steps that scripts call by this record's id.</summary>
[ProtoContract]
public sealed partial class ProtoActionSequenceMacro : ProtoData
{
    [ProtoMember(10)] public ProtoAction[]? actions;
}
