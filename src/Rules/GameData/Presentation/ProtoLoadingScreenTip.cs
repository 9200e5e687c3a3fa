/*
 * Ties the id of a loading screen tip to its prefab.
 */
using Quarn.Core.ProtoBuf;

namespace Spirefold;

[ProtoContract]
public sealed partial class ProtoLoadingScreenTip : ProtoData
{
    [ProtoMember(1)] public string? PrefabName { get; set; }
}
