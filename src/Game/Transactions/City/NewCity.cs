/*
 * Carries the id of the new city, in a message of the time-based kind.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class NewCity : TimeBasedTransaction
{
    [ProtoMember(3)] public string? CityId { get; set; }
}
