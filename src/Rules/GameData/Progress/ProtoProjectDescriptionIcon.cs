using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>An icon of a project's description. None of its members travel, and no record has one.</summary>
[ProtoContract]
public sealed partial class ProtoProjectDescriptionIcon
{
    public string? Icon { get; set; }

    public string? CarId { get; set; }

    public string? BuildingId { get; set; }

    public string? CritterId { get; set; }

    public string? CurrencyId { get; set; }
}
