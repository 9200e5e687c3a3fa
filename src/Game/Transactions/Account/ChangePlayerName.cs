/*
 * Carries a name together with a language code, serialized as fields 3 and 4.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class ChangePlayerName : Transaction
{
    [ProtoMember(3)] public string? Name { get; set; }
    [ProtoMember(4)] public string? LanguageCode { get; set; }
}
