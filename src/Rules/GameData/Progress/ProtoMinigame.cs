/*
 * Joins a minigame's prefab, cooldown and pictures with two lists of recorded drops.
 */
using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>A drop minigame and the recorded drops that steer its luck.</summary>
[ProtoContract]
public sealed partial class ProtoMinigame : ProtoData
{
    [ProtoMember(1)] public string? PrefabPath { get; set; }
    [ProtoMember(2)] public float CooldownSeconds { get; set; }
    [ProtoMember(3)] public string? Icon { get; set; }
    [ProtoMember(4)] public string? Banner { get; set; }
    [ProtoMember(7)] public int MinimumLuckyRewards { get; set; }
    /// <summary>
    /// Each entry, here and in UnluckyOutcomes, pairs an angle and seed with the better pair to
    /// play instead.
    /// </summary>
    [ProtoMember(8)] public ProtoMinigameOutcome[]? InvalidOutcomes { get; set; }
    [ProtoMember(9)] public ProtoMinigameOutcome[]? UnluckyOutcomes { get; set; }
}
