using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Pays out what the minigame won, beyond any maximum. Reputation also counts in the contest that runs.</summary>
[ProtoContract]
public sealed partial class AcknowledgeMinigameResult : TimeBasedTransaction
{
    private const string VisitSuffix = "Visit";

    public AcknowledgeMinigameResult()
    {
    }

    public AcknowledgeMinigameResult(string? cityId, string? minigameId, DateTimeOffset timestamp)
        : base(timestamp) => (CityId, MinigameId) = (Required(cityId, "City Id is invalid!"), minigameId);

    [ProtoMember(2)] public string? CityId { get; set; }

    /// <summary>Ends in "Visit" for a game in another player's city.</summary>
    [ProtoMember(3)] public string? MinigameId { get; set; }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(CityId).Append(MinigameId).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        if (!context.TryOpenCity(CityId, out var database, out var blob, out var city))
        {
            return TaskifyResult(TransactionResultType.UnknownCity);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        var winnings = blob.Minigames.GetValueOrDefault(MinigameId!) ?? [];
        var visiting = MinigameId!.EndsWith(VisitSuffix, StringComparison.Ordinal);
        var source = new CurrencyChangeFields
        {
            Action = CurrencyChangeFields.ActionGameGrant,
            SourceType = "mini_game:" + MinigameId,
            SourceId = visiting ? "friend" : "yours",
        };
        foreach (var (currencyId, amount) in winnings)
        {
            if (database.GetDataByTypeAndId<ProtoCurrency>(currencyId) is not null)
            {
                blob.Wallet.GetCurrency(currencyId).IncrementFreeAmount(amount.Value, source, ignoreMax: true);
                BattlePassTaskHelper.CollectCurrency(database, blob, Timestamp, amount.Value, currencyId);
            }

            if (currencyId == PlayerBlob.Inventory_Rep_ID)
            {
                var contest = AcknowledgeContest.GetContestNum(Timestamp);
                blob.Rep[contest] = blob.Rep.GetValueOrDefault(contest) + amount.Value;
            }
        }

        blob.Minigames.Remove(MinigameId);
        city.MinigameHosts.Remove(MinigameId);
        ProtoQuest? quest = null;
        QuestHelper.Minigame(blob, database, ref quest, Timestamp);
        if (visiting)
        {
            BattlePassTaskHelper.PlayMinigameVisit(database, blob, Timestamp, winnings);
        }
        else
        {
            BattlePassTaskHelper.PlayMinigame(database, blob, Timestamp, winnings);
        }

        blob.IsDirty = true;
        return TaskifyResult(new AcknowledgeMinigameResultResult());
    }
}
