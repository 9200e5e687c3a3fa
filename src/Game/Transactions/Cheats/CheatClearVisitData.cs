/*
 * Empties the visit data of one city in the primary player's saved game. Cheats must be allowed
 * and the game data loaded before the saved game is touched, and an unknown city ends it with
 * nothing changed.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatClearVisitData : Transaction
{
    public CheatClearVisitData()
    {
    }

    public CheatClearVisitData(string? cityId) => CityId = Required(cityId, "City Id is invalid!");

    [ProtoMember(2)] public string? CityId { get; set; }

    public override Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        context.TransactionContext.EnsureCheatsAllowedOrThrow();
        context.TransactionContext.EnsureProtoDBIsLoadedOrThrow();
        var blob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
        // A null CityId, possible after the parameterless constructor, is looked up as an empty
        // name.
        if (!blob.Cities.TryGetValue(CityId ?? "", out var city))
        {
            return TaskifyResult(TransactionResultType.UnknownCity);
        }

        city.VisitData.Clear();
        // Set only after a real clearing, so the UnknownCity path leaves the flag alone.
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(CityId, nameof(CityId)).ToString();
}
