using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Adds a critter's experience to the building that it reached.</summary>
[ProtoContract]
public sealed partial class CollectCritter : TimeBasedTransaction
{
    public CollectCritter()
    {
    }

    public CollectCritter(string? cityId, int x, int z, string? critterId, bool updateVisuals, DateTimeOffset timestamp)
        : base(timestamp)
    {
        (CityId, X, Z) = (Required(cityId, "City Id is invalid!"), x, z);
        (CritterId, UpdateVisuals) = (critterId, updateVisuals);
    }

    [ProtoMember(3)] public string? CityId { get; set; }
    [ProtoMember(4)] public int X { get; set; }
    [ProtoMember(5)] public int Z { get; set; }
    [ProtoMember(6)] public string? CritterId { get; set; }

    /// <summary>The critter stays to be seen on the building.</summary>
    [ProtoMember(7)] public bool UpdateVisuals { get; set; }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this)
        .Append(CityId).Append(X).Append(Z).Append(CritterId).Append(UpdateVisuals).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        if (!context.TryOpenCity(CityId, out var database, out var blob, out var city))
        {
            return TaskifyResult(TransactionResultType.UnknownCity);
        }

        if (database.GetDataByTypeAndId<ProtoCritter>(CritterId ?? "") is not { } critter)
        {
            return TaskifyResult(TransactionResultType.UnknownCritter);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        var index = TileCoordinates.Index(X, Z);
        if (city.TileDict.TryGetValue(index, out var reached))
        {
            var tile = reached.Clone();
            tile.Xp += critter.Xp;
            tile.CritterId = UpdateVisuals ? critter.id : tile.CritterId;
            city.TileDict[index] = tile;
            blob.AddDiscoveredId(database, critter.id, "collect_critter");
        }

        BattlePassTaskHelper.CollectCritters(database, blob, Timestamp, 1, critter.id);
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }
}
