/*
 * Unlocks each land subdivision that the database lists for one city of the player. The city must
 * be open to the player and also have a database record; either one missing ends the transaction
 * with its own result before anything changes.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatUnlockAllLandSubdivisions : Transaction
{
    public CheatUnlockAllLandSubdivisions()
    {
    }

    public CheatUnlockAllLandSubdivisions(string? cityId) => CityId = Required(cityId, "City Id is invalid!");

    [ProtoMember(1)] public string? CityId { get; set; }

    public override Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        context.TransactionContext.EnsureCheatsAllowedOrThrow();
        if (!context.TryOpenCity(CityId, out var database, out var blob, out var city))
        {
            return TaskifyResult(TransactionResultType.UnknownCity);
        }

        if (database.GetDataByTypeAndId<ProtoCity>(CityId!) is not { } record)
        {
            return TaskifyResult(TransactionResultType.UnknownProtoDataID);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        // A record without subdivisions unlocks nothing and still succeeds. Parcels are only
        // added, so those unlocked earlier stay.
        foreach (var parcel in record.Subdivisions ?? [])
        {
            city.UnlockedSubdivisions.Add(parcel);
        }

        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => ProgressLossInfo.DevCheat;

    public override string ToString() => new TransactionStringBuilder(this).Append(CityId).ToString();
}
