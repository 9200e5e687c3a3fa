/*
 * Applies a grant from the database to the player, if the context allows cheats. The city and tile
 * travel as plain values and are put together again as the place for whatever the grant puts down.
 * The currency change is marked as a cheat grant, which sets it apart from rewards earned in play.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatAddGrant : TimeBasedTransaction
{
    public CheatAddGrant()
    {
    }

    public CheatAddGrant(DateTimeOffset timestamp, string? grantId, string? cityId, TileCoordinates tile)
        : base(timestamp)
    {
        GrantId = Required(grantId, "Id is invalid!");
        (CityId, TileIndex) = (cityId, tile.index);
    }

    [ProtoMember(1)] public string? GrantId { get; set; }
    [ProtoMember(2)] public string? CityId { get; set; }
    [ProtoMember(3)] public int TileIndex { get; set; }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => ProgressLossInfo.DevCheat;

    public override string ToString() => new TransactionStringBuilder(this)
        .Append(Timestamp).Append(GrantId).Append(CityId).Append(TileIndex).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        context.TransactionContext.EnsureCheatsAllowedOrThrow();
        var (database, blob) = context.OpenGame();
        // The id is looked up before the checkpoint, and an unknown one goes back in the result to
        // show what was asked for.
        if (database.GetDataByTypeAndId<ProtoGrant>(GrantId ?? "") is not { } grant)
        {
            return TaskifyResult(TransactionResultType.UnknownProtoDataID, GrantId);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        var source = new CurrencyChangeFields { Action = CurrencyChangeFields.ActionCheatGrant };
        var location = (CityId!, new TileCoordinates(TileIndex));
        // A grant record without entries applies an empty list and still succeeds.
        GrantHelper.ApplyToPlayer(new GrantContext(blob, new() { Currency = source }, Timestamp, location), grant.Grants ?? []);
        return TaskifyResult(TransactionResultType.Success);
    }
}
