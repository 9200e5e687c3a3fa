using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>A city project that an advisor proposes.</summary>
[ProtoContract]
public sealed partial class ProtoProject : ProtoData
{
    [ProtoMember(1)] public string? ProjectScheduleId { get; set; }
    [ProtoMember(2)] public bool Disabled { get; set; }
    [ProtoMember(3)] public int Points { get; set; }
    [ProtoMember(4)] public int CityScore { get; set; }
    [ProtoMember(5)] public string? Icon { get; set; }
    [ProtoMember(10)] public ProtoProjectCompleteAction OnComplete { get; set; }

    /// <summary>Must be set before the record can be written: the default holds no text.</summary>
    [ProtoMember(12)] public string?[] FlavorIcons { get; set; } = [null];

    [ProtoMember(16)] public ProtoGrantEntry[]? RewardGrants { get; set; }

    /// <summary>The position in its schedule's choices; set when game data is loaded.</summary>
    public int ProjectIndex { get; set; }

    public string Category => id + "_category";

    public string Title => id + "_title";

    public string Description => id + "_description";

    public string SpeechBubble => id + "_speechbubble";

    public string SpeechBubbleComplete => id + "_speechcomplete";

    public string Completion => id + "_completion";
}
