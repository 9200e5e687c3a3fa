using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Places, moves and removes what stands on the board. The build mode has seen to costs and overlaps.</summary>
[ProtoContract]
public sealed partial class ModifyCity : TimeBasedTransaction
{
    public ModifyCity()
    {
    }

    public ModifyCity(DateTimeOffset timestamp, string? cityId, IReadOnlyCollection<ModifyCityAction>? actions)
        : base(timestamp)
    {
        CityId = Required(cityId, "City Id is invalid!");
        Actions = actions is { Count: > 0 } ? [.. actions] : throw new ArgumentException("City Actions are invalid!");
    }

    [ProtoMember(3)] public string? CityId { get; set; }
    [ProtoMember(4)] public ModifyCityAction[]? Actions { get; set; }

    /// <summary>In coins; a refund is negative. All of a building's price lies on its origin.</summary>
    public static int GetCost(
        IProtoDatabase protoDB, TileData? oldData, TileData? newData, IReadOnlyDictionary<string, ProtoBuilding>? buildings = null)
    {
        return oldData is null || newData is null ? 0 : CostOf(newData) - CostOf(oldData);

        int CostOf(TileData tile) =>
            (tile.Offset == TileReference.O ? ProtoBuilding.Find(protoDB, tile.Id) : ProtoBuilding.GetCakeEmpty(protoDB, buildings))!.GetCost(protoDB);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(Timestamp).Append(CityId).Append(Actions).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        if (!context.TryOpenCity(CityId, out var database, out var blob, out var city))
        {
            return TaskifyResult(TransactionResultType.UnknownCity);
        }

        var actions = Actions.EmptyIfNull();
        if (actions.Any(static a => a.Data is null || !a.Coord.IsOnBoard))
        {
            return TaskifyResult(TransactionResultType.InvalidCityModification);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        foreach (var action in actions)
        {
            var tile = action.Data!;
            tile.Spawned = false;
            NewBuilding.Prepare(database, blob, action.Coord.index, tile);
            city.TileDict[action.Coord.index] = tile;
        }

        NewBuilding.Report(database, blob, Timestamp, actions.Select(static a => a.Data!));
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }
}
