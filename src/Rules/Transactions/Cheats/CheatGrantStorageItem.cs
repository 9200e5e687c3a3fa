using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatGrantStorageItem : Transaction
{
    public CheatGrantStorageItem()
    {
    }

    public CheatGrantStorageItem(string? buildingId, int amount)
    {
        BuildingId = Required(buildingId, "Building Id is invalid!");
        Amount = amount;
    }

    [ProtoMember(1)] public string? BuildingId { get; set; }
    [ProtoMember(2)] public int Amount { get; set; }

    public override Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        context.TransactionContext.EnsureCheatsAllowedOrThrow();
        var blob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
        for (var i = 0; i < Amount; i++)
        {
            blob.BuildingStorage.AddEntry(new BuildingStorageEntry(BuildingId));
        }

        foreach (var entry in blob.BuildingStorage.GetEntriesForBuildingId(BuildingId!).Take(-Amount).ToList())
        {
            blob.BuildingStorage.RemoveEntry(entry);
        }

        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => ProgressLossInfo.DevCheat;

    public override string ToString() => new TransactionStringBuilder(this).Append(BuildingId).Append(Amount).ToString();
}
