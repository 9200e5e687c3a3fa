/*
 * Marks the building storage in the player's saved game as seen. The run opens the game, which
 * throws when game data or the saved game is missing, calls SetLastSeen and marks the blob dirty;
 * it has no failing result of its own.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Notes that the player has looked at the storage tray.</summary>
[ProtoContract]
public sealed partial class SetLastSeenStorage : TimeBasedTransaction
{
    public SetLastSeenStorage()
    {
    }

    public SetLastSeenStorage(DateTimeOffset lastSeen)
        : base(lastSeen)
    {
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        var (_, blob) = context.OpenGame();
        blob.BuildingStorage.SetLastSeen();
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }
}
