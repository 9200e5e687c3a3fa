/*
 * Holds one time span, reached through the nullable ProtoBuilding.MysteryBox.
 */
using Quarn.Core.ProtoBuf;

namespace Spirefold;

[ProtoContract]
public sealed partial class ProtoBuildingMysteryBox
{
    [ProtoMember(1)] public TimeSpan Timer { get; set; }
}
