using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Notes that the player has seen a citizen's level.</summary>
[ProtoContract]
public sealed partial class InspectCitizen : Transaction
{
    public InspectCitizen()
    {
    }

    public InspectCitizen(int citizenNumber, int index) => (Number, Index) = (citizenNumber, index);

    [ProtoMember(3)] public int Number { get; set; }
    [ProtoMember(4)] public int Index { get; set; }

    public override Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        var (_, blob) = context.OpenGame();
        VerifyAboveModifyBelowCheckpoint(context);
        if (blob.Citizens.ElementAtOrDefault(Index) is { } citizen && citizen.Number == Number)
        {
            citizen.PrevViewedLevel = citizen.Level;
            citizen.PrevViewedXp = citizen.Xp;
        }

        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Trivial);

    public override string ToString() => $"{nameof(InspectCitizen)}({Number}, {Index})";
}
