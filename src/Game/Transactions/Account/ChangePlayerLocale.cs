/*
 * Carries a locale in a transaction, serialized under field number 3.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class ChangePlayerLocale : Transaction
{
    [ProtoMember(3)] public string? Locale { get; set; }
}
