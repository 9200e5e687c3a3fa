/*
 * Restores the flags that quest rewards should have left in the blob. The quests form a chain that
 * starts at the one marked first and continues through nextQuestId. SetCompletedFTUEFlags walks
 * it, and SetFlags writes the flag grants of each quest it passes.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Sets again what the quests up to the last completed one have unlocked.</summary>
[ProtoContract]
public sealed partial class EnsureFTUEFlagsSet : Transaction
{
    public static void SetCompletedFTUEFlags(IProtoDatabase database, PlayerBlob blob)
    {
        if (string.IsNullOrEmpty(blob.CompletedQuest.Value))
        {
            return;
        }

        // Game data may link the quests into a ring.
        var visited = new HashSet<ProtoQuest>();
        var quest = database.EnumerateDataByType<ProtoQuest>().FirstOrDefault(static q => q.first);
        // In a chain A, B, C with B completed, the flags of A and B are set and C is not reached.
        // If the completed quest is not on the chain, the walk goes on until no next quest is
        // found or one repeats.
        while (quest is not null && visited.Add(quest))
        {
            SetFlags(quest, blob);
            quest = quest.id == blob.CompletedQuest.Value ? null : database.GetDataByTypeAndId<ProtoQuest>(quest.nextQuestId ?? "");
        }
    }

    public override Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        VerifyAboveModifyBelowCheckpoint(context);
        SetCompletedFTUEFlags(context.TransactionContext.ProtoDB, context.BlobContext.GetPrimaryPlayerBlobOrThrow());
        return TaskifyResult(TransactionResultType.Success);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Trivial);

    public override string ToString() => $"{nameof(EnsureFTUEFlagsSet)}()";

    private static void SetFlags(ProtoQuest quest, PlayerBlob blob)
    {
        foreach (var grant in GrantHelper.GetGrantEntriesByGrantType(blob.ProtoDB, quest.RewardGrants ?? [], ProtoGrantItemType.Flag))
        {
            blob.Flags[grant.Id!] = 1;
            blob.IsDirty = true;
        }
    }
}
