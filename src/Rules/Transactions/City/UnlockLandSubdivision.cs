/*
 * Adds a subdivision to those that a city has unlocked. The checks go from the player's data to
 * the game data and back: the player must have the city, the game data must know it, list the
 * subdivision under it and hold a record of the subdivision, and it must not be unlocked yet. No
 * price is taken here.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Opens a parcel of land.</summary>
[ProtoContract]
public sealed partial class UnlockLandSubdivision : Transaction
{
    public UnlockLandSubdivision()
    {
    }

    public UnlockLandSubdivision(string? cityId, string? subdivisionId) =>
        (CityId, SubdivisionId) = (Required(cityId, "City Id is invalid!"), Required(subdivisionId, "Land Area Id is invalid!"));

    [ProtoMember(1)] public string? CityId { get; set; }
    [ProtoMember(2)] public string? SubdivisionId { get; set; }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(CityId).Append(SubdivisionId).ToString();

    public override Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        if (!context.TryOpenCity(CityId, out var database, out var blob, out var city))
        {
            return TaskifyResult(TransactionResultType.UnknownCity);
        }

        if (database.GetDataByTypeAndId<ProtoCity>(CityId!) is not { } record)
        {
            return TaskifyResult(TransactionResultType.UnknownProtoDataID);
        }

        // A city record without a list counts as one with no subdivisions, so the request ends
        // here.
        if (!record.Subdivisions.EmptyIfNull().Contains(SubdivisionId))
        {
            return TaskifyResult(TransactionResultType.UnknownProtoDataID, $"ProtoSubdivision {SubdivisionId} not in City {CityId}");
        }

        // The city's list holds only ids, so a listed one may still lack a record of its own.
        if (database.GetDataByTypeAndId<ProtoSubdivision>(SubdivisionId!) is null)
        {
            return TaskifyResult(TransactionResultType.UnknownProtoDataID, $"Unknown ProtoSubdivision {SubdivisionId} in City {CityId}");
        }

        // A repeat is refused, not ignored: the second of two equal unlocks gets InvalidProtoData
        // and leaves the blob unmarked.
        if (city.UnlockedSubdivisions.Contains(SubdivisionId!))
        {
            return TaskifyResult(TransactionResultType.InvalidProtoData);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        city.UnlockedSubdivisions.Add(SubdivisionId!);
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }
}
