using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Keeps what a game won until the player collects it. It replaces what was won before.</summary>
[ProtoContract]
public sealed partial class SetMinigameResult : Transaction, IClaimsAmounts
{
    public SetMinigameResult()
    {
    }

    public SetMinigameResult(long host, string? cityId, string? minigameId, MinigameResult[]? results)
    {
        (Host, CityId, MinigameId) = (host, Required(cityId, "City Id is invalid!"), minigameId);
        Results = results ?? throw new ArgumentException("Results are invalid!");
    }

    [ProtoMember(2)] public string? CityId { get; set; }
    [ProtoMember(3)] public string? MinigameId { get; set; }
    [ProtoMember(4)] public MinigameResult[]? Results { get; set; }

    /// <summary>The player in whose city the game was played, below 1 for the own one.</summary>
    [ProtoMember(5)] public long Host { get; set; }

    public IEnumerable<int> ClaimedAmounts => Results.EmptyIfNull().Select(static r => r.amount);

    public override Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        if (!context.TryOpenCity(CityId, out _, out var blob, out var city))
        {
            return TaskifyResult(TransactionResultType.UnknownCity);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        if (!blob.Minigames.TryGetValue(MinigameId!, out var winnings))
        {
            blob.Minigames[MinigameId!] = winnings = [];
        }

        if (Host < 1)
        {
            city.MinigameHosts.Remove(MinigameId!);
        }
        else
        {
            city.MinigameHosts[MinigameId!] = Host;
        }

        var results = Results ?? [];
        foreach (var id in winnings.Keys.Where(id => !Array.Exists(results, r => r.id == id)).ToList())
        {
            winnings.Remove(id);
        }

        foreach (var result in results)
        {
            winnings.TryAdd(result.id!, new Observable<int>());
            winnings[result.id!].Value = result.amount;
        }

        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(Host).Append(CityId).Append(MinigameId).Append(Results).ToString();
}
