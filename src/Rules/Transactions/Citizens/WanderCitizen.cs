using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Moves a citizen to the end of the list.</summary>
[ProtoContract]
public sealed partial class WanderCitizen : Transaction
{
    public WanderCitizen()
    {
    }

    public WanderCitizen(int citizenNumber, int index) => (Number, Index) = (citizenNumber, index);

    [ProtoMember(3)] public int Number { get; set; }

    /// <summary>Where the caller saw the citizen.</summary>
    [ProtoMember(4)] public int Index { get; set; }

    public override Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        var (_, blob) = context.OpenGame();
        VerifyAboveModifyBelowCheckpoint(context);
        var citizens = blob.Citizens;
        var citizen = citizens.ElementAtOrDefault(Index);
        if (citizen?.Number != Number)
        {
            citizen = citizens.FirstOrDefault(c => c.Number == Number);
        }

        if (citizen is not null)
        {
            citizens.Remove(citizen);
            citizens.Add(citizen);
            blob.IsDirty = true;
        }

        return TaskifyResult(TransactionResultType.Success);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Trivial);

    public override string ToString() => $"{nameof(WanderCitizen)}({Number}, {Index})";
}
