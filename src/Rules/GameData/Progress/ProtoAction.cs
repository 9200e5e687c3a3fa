using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>One step of a tutorial script.</summary>
[ProtoContract]
public sealed partial class ProtoAction
{
    [ProtoMember(1)] public string? actionType;
    [ProtoMember(2)] public string[]? args;
    [ProtoMember(3)] public bool skip;

    /// <summary>The tutorial changes a step's arguments on a copy.</summary>
    public ProtoAction Clone() => new() { actionType = actionType, args = (string[]?)args?.Clone(), skip = skip };
}
