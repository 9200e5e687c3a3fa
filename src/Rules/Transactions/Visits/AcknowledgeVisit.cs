using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Drops one visitor's mark from a tile.</summary>
[ProtoContract]
public sealed partial class AcknowledgeVisit : Transaction
{
    public AcknowledgeVisit()
    {
    }

    public AcknowledgeVisit(string? cityId, TileCoordinates coord, long visitor) =>
        (CityId, X, Z, Visitor) = (Required(cityId, "City Id is invalid!"), coord.x, coord.y, visitor);

    [ProtoMember(2)] public string? CityId { get; set; }
    [ProtoMember(3)] public int X { get; set; }
    [ProtoMember(4)] public int Z { get; set; }
    [ProtoMember(5)] public long Visitor { get; set; }

    public override Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        if (!context.TryOpenCity(CityId, out _, out var blob, out var city))
        {
            return TaskifyResult(TransactionResultType.UnknownCity);
        }

        var tile = TileCoordinates.Index(X, Z);
        if (city.VisitData.TryGetValue(tile, out var visits) && visits.Find(v => v.Visitor == Visitor) is { } seen)
        {
            // A new list, so that listeners hear of it.
            List<TileVisit> left = [.. visits.Where(v => v != seen)];
            if (left.Count > 0)
            {
                city.VisitData[tile] = left;
            }
            else
            {
                city.VisitData.Remove(tile);
            }

            blob.IsDirty = true;
        }

        return TaskifyResult(TransactionResultType.Success);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(CityId).Append(X).Append(Z).Append(Visitor).ToString();
}
