/*
 * Describes a collectable city item: its icons, its texts and the blip shown for it. Code that
 * handles blips reads it through BlipItem, just as it reads ProtoCurrency.
 */
using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>Something that the player collects in the city and keeps no account of.</summary>
[ProtoContract]
public sealed partial class ProtoCityItem : ProtoData, BlipItem
{
    [ProtoMember(1)] public string? Icon { get; set; }
    [ProtoMember(2)] public string? BlipPrefab { get; set; }
    [ProtoMember(3)] public string? HUDBlipPrefab { get; set; }
    [ProtoMember(5)] public string? LocKey { get; set; }
    [ProtoMember(6)] public float BlipFrequency { get; set; }
    [ProtoMember(7)] public string? FontSprite { get; set; }
    [ProtoMember(11)] public string? Icon2 { get; set; }
    [ProtoMember(12)] public string? LootTable { get; set; }
    [ProtoMember(13)] public string? HexColor { get; set; }
    [ProtoMember(14)] public bool Celebrate { get; set; }

    /// <summary>
    /// The bare key without a suffix, unlike ProtoCurrency, whose name key ends in "_name".
    /// </summary>
    public string NameLocKey => GetLocKey();

    public string DescriptionLocKey => GetLocKey() + "_description";

    /// <summary>
    /// An empty LocKey counts as unset, so the record's id then serves as the key for both texts.
    /// </summary>
    public string GetLocKey() => string.IsNullOrEmpty(LocKey) ? id : LocKey;

    string? BlipItem.GetHUDBlipPrefab() => HUDBlipPrefab;

    string? BlipItem.GetBlipPrefab() => BlipPrefab;

    float BlipItem.GetBlipFrequency() => BlipFrequency;
}
