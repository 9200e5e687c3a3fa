/*
 * Carries the package and key of a text as two separate, optional strings.
 */
using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>Names a localized text.</summary>
[ProtoContract]
public sealed partial class LocalizedStringReference
{
    [ProtoMember(1)] public string? Package { get; set; }
    [ProtoMember(2)] public string? Key { get; set; }
}
