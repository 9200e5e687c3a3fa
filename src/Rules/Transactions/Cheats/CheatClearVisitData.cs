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
        if (!context.TryOpenCity(CityId, out _, out var blob, out var city))
        {
            return TaskifyResult(TransactionResultType.UnknownCity);
        }

        city.VisitData.Clear();
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(CityId).ToString();
}
