using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Counts one departure of citizens from a building, for the battle-pass task about them.</summary>
[ProtoContract]
public sealed partial class EmitPopulation : TimeBasedTransaction
{
    public EmitPopulation()
    {
    }

    public EmitPopulation(string? cityId, int amount, DateTimeOffset timestamp)
        : base(timestamp)
    {
        CityId = Required(cityId, "City Id is invalid!");
        Amount = amount > 0 ? amount : throw new ArgumentException("Amount is invalid!");
    }

    [ProtoMember(1)] public string? CityId { get; set; }

    /// <summary>How many left together.</summary>
    [ProtoMember(2)] public int Amount { get; set; }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Trivial);

    public override string ToString() => new TransactionStringBuilder(this).Append(CityId).Append(Amount).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        if (!context.TryOpenCity(CityId, out var database, out var blob, out _))
        {
            return TaskifyResult(TransactionResultType.UnknownCity);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        BattlePassTaskHelper.EmitPopulation(database, blob, Timestamp, 1);
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }
}
