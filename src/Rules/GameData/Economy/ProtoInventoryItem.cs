/*
 * Describes an inventory item with its cost, its count limit and its unlock expression, and
 * derives its text keys from one base key.
 */
using Quarn.Core.ProtoBuf;
using Quarn.ProtoExpressions;

namespace Spirefold;

[ProtoContract]
public sealed partial class ProtoInventoryItem : ProtoData
{
    [ProtoMember(1)] public ProtoExpression? UnlockExpression { get; set; }
    [ProtoMember(2)] public string? Icon { get; set; }
    [ProtoMember(3)] public int MaxInventoryCount { get; set; }
    [ProtoMember(4)] public int Cost { get; set; }
    [ProtoMember(5)] public string? LocKey { get; set; }

    public string NameLocKey => GetLocKey();

    public string DescriptionLocKey => GetLocKey() + "_description";

    public string WizardLevelupLocKey => GetLocKey() + "_levelup";

    /// <summary>
    /// LocKey, or the id when that is empty; "wand" gives "wand", "wand_description" and
    /// "wand_levelup".
    /// </summary>
    public string GetLocKey() => string.IsNullOrEmpty(LocKey) ? id : LocKey;
}
