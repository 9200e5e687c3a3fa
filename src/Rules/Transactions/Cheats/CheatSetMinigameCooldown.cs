/*
 * Moves the time a minigame was last played so that its cooldown ends the requested number of
 * seconds after the transaction's timestamp. An id that is not in the database is refused before
 * anything changes.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Leaves so many seconds until the minigame can be played again.</summary>
[ProtoContract]
public sealed partial class CheatSetMinigameCooldown : TimeBasedTransaction
{
    public CheatSetMinigameCooldown()
    {
    }

    public CheatSetMinigameCooldown(string? minigameId, int cooldownSeconds, DateTimeOffset timestamp)
        : base(timestamp)
    {
        MinigameId = Required(minigameId, "Id is invalid!");
        CooldownSeconds = cooldownSeconds;
    }

    [ProtoMember(2)] public string? MinigameId { get; set; }
    [ProtoMember(3)] public int CooldownSeconds { get; set; }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => ProgressLossInfo.DevCheat;

    public override string ToString() => new TransactionStringBuilder(this).Append(MinigameId).Append(CooldownSeconds).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        context.TransactionContext.EnsureCheatsAllowedOrThrow();
        var (database, blob) = context.OpenGame();
        if (database.GetDataByTypeAndId<ProtoMinigame>(MinigameId ?? "") is not { } minigame)
        {
            return TaskifyResult(TransactionResultType.UnknownProtoDataID, MinigameId);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        // The end of a cooldown is not stored, only its start, so the start is calculated
        // backwards. With a cooldown of 300 seconds and 60 requested, the stored time is 240
        // seconds before Timestamp; a request above 300 puts it after Timestamp.
        blob.LastMinigameTimes[minigame.id] = Timestamp.AddSeconds(CooldownSeconds - minigame.CooldownSeconds);
        blob.Minigames.Remove(minigame.id);
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }
}
