using Quarn.Core.ProtoBuf;
using Quarn.Core.QLogger;

namespace Spirefold;

/// <summary>A sample of a record that resolves a reference to another record when the data is loaded.</summary>
[ProtoContract]
public sealed partial class ProtoCyclicFixupExample : ProtoData
{
    [ProtoMember(1)] public string? StrRef { get; set; }
    [ProtoMember(2)] public string? Data { get; set; }

    public ProtoCyclicFixupExample? ResolvedRef { get; private set; }

    public override void PostLoadFixup(IProtoDatabaseFixupMapper mapper)
    {
        if (string.IsNullOrEmpty(StrRef))
        {
            return;
        }

        ResolvedRef = mapper.GetDataByTypeAndId<ProtoCyclicFixupExample>(StrRef, id);
        if (ResolvedRef is null)
        {
            Log<ProtoCyclicFixupExample>.Error($"Could not find ProtoCyclicFixupExample \"{StrRef}\"");
        }
    }
}
