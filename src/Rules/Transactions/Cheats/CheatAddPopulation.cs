/*
 * Adds people to one home in a given city, if the context allows cheats. It derives from
 * Transaction directly, so it carries no timestamp and overrides ProcessAsync itself.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Has people move into the first finished home.</summary>
[ProtoContract]
public sealed partial class CheatAddPopulation : Transaction
{
    public CheatAddPopulation()
    {
    }

    public CheatAddPopulation(string? cityId, int amount)
    {
        CityId = Required(cityId, "City Id is invalid!");
        Amount = amount > 0 ? amount : throw new ArgumentException("Invalid amount");
    }

    [ProtoMember(1)] public string? CityId { get; set; }
    [ProtoMember(2)] public int Amount { get; set; }

    public override Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        context.TransactionContext.EnsureCheatsAllowedOrThrow();
        var (_, blob) = context.OpenGame();
        VerifyAboveModifyBelowCheckpoint(context);
        if (!blob.Cities.TryGetValue(CityId ?? "", out var city))
        {
            return TaskifyResult(TransactionResultType.UnknownCity);
        }

        // Takes the first match in the dictionary's own order. Without a match the pair is a
        // default one whose value is null, which the next check catches; the transaction then
        // succeeds without adding anyone.
        var (index, home) = city.TileDict.FirstOrDefault(
            static t => !t.Value.IsUnderConstruction && t.Value.Id?.StartsWith("BuildingHome", StringComparison.Ordinal) == true);
        if (home is not null)
        {
            // The change is made on a copy that then replaces the tile under its index, so the old
            // tile object keeps its number. A home of 4 with an amount of 3 becomes 7; no upper
            // limit is applied here.
            var tile = home.Clone();
            tile.Population += Amount;
            city.TileDict[index] = tile;
        }

        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => ProgressLossInfo.DevCheat;

    public override string ToString() => new TransactionStringBuilder(this).Append(CityId).Append(Amount).ToString();
}
