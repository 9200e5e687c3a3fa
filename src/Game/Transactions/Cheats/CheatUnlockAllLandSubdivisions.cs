/*
 * Carries the id of one city, as transaction kind 491.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatUnlockAllLandSubdivisions : Transaction
{
    [ProtoMember(1)] public string? CityId { get; set; }
}
