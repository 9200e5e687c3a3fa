using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>A lesson of the tutorial: when it starts, what it does, what it brings.</summary>
[ProtoContract]
public sealed partial class ProtoFTUE : ProtoData
{
    public const string kStartState_None = "None";
    public const string kStartState_Any = "Any";
    public const string kStartState_Idle = "Idle";

    [ProtoMember(4)] public string? spawnsFrom;

    /// <summary>One of the constants, or the class name of the screen that must be open.</summary>
    [ProtoMember(6)] public string? startState;

    [ProtoMember(7)] public int startLevel;
    [ProtoMember(8)] public string? building;
    [ProtoMember(9)] public string? job;
    [ProtoMember(10)] public ProtoFeature feature;
    [ProtoMember(11)] public string? xor;
    [ProtoMember(15)] public bool notSkippable;
    [ProtoMember(20)] public ProtoGrantEntry[]? RewardGrants { get; set; }
    [ProtoMember(28)] public ProtoAction[]? actions;
}
