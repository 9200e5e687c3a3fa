/*
 * Carries a city id and one land subdivision in it, as transaction kind 490.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class UnlockLandSubdivision : Transaction
{
    [ProtoMember(1)] public string? CityId { get; set; }
    [ProtoMember(2)] public string? SubdivisionId { get; set; }
}
