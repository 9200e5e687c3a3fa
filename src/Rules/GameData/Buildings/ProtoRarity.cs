/*
 * Describes a level of rarity by its threshold, its colours and a localised name. ByIndex takes
 * the rarities from the database handed in and picks one of them by Order.
 */
using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>A level of rarity with its colours.</summary>
[ProtoContract]
public sealed partial class ProtoRarity : ProtoData
{
    /// <summary>
    /// The threshold that ByIndex compares with its index: with orders 0, 10 and 20, index 15 gives
    /// the rarity of order 10, and index -1 the one of order 0.
    /// </summary>
    [ProtoMember(1)] public int Order { get; set; }
    [ProtoMember(2)] public ColorSet? Color { get; set; }

    /// <summary>
    /// Built from the record's id on each read, so the id "rare" leads to the key "rare_name".
    /// </summary>
    public LocalizedStringReference Name => new() { Package = "Rarity", Key = id + "_name" };

    /// <summary>The highest rarity whose order the index reaches; the lowest when it reaches none.</summary>
    public static ProtoRarity? ByIndex(int index, IProtoDatabaseFixupMapper database) =>
        database.GetDataByType<ProtoRarity>().Values.HighestReached(static r => r.Order, index);

    /// <summary>Colours as hexadecimal texts.</summary>
    [ProtoContract]
    public sealed partial class ColorSet
    {
        [ProtoMember(1)] public string? Header { get; set; }
        [ProtoMember(2)] public string? HeaderAccent { get; set; }
        [ProtoMember(3)] public string? Body { get; set; }
        [ProtoMember(4)] public string? BodyAccent { get; set; }
        [ProtoMember(5)] public string? Footer { get; set; }
        [ProtoMember(6)] public string? FooterAccent { get; set; }
        [ProtoMember(7)] public string? HeaderBackground { get; set; }
        [ProtoMember(8)] public string? HeaderGradientStart { get; set; }
        [ProtoMember(9)] public string? HeaderGradientStop { get; set; }
        [ProtoMember(10)] public string? Font { get; set; }
        [ProtoMember(11)] public string? FooterGradientStart { get; set; }
        [ProtoMember(12)] public string? FooterGradientStop { get; set; }
    }
}
