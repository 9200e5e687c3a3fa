using System.Globalization;
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Claims the next population milestone.</summary>
[ProtoContract]
public sealed partial class AdvancePopulation : TimeBasedTransaction
{
    /// <summary>Why the wallet grows.</summary>
    public const string RewardSource = "population_milestone";

    public AdvancePopulation()
    {
    }

    public AdvancePopulation(string? cityId, DateTimeOffset timestamp)
        : base(timestamp) => CityId = Required(cityId, "City Id is invalid!");

    [ProtoMember(1)] public string? CityId { get; set; }

    /// <summary>Those who live in finished buildings.</summary>
    internal static int CountPeople(CityData city) => city.TileDict.Values.Where(static t => !t.IsUnderConstruction).Sum(static t => t.Population);

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Trivial);

    public override string ToString() => new TransactionStringBuilder(this).Append(CityId).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        if (!context.TryOpenCity(CityId, out var database, out var blob, out var city))
        {
            return TaskifyResult(TransactionResultType.UnknownCity);
        }

        var reached = blob.PopulationMilestoneIndex.Value;
        var milestones = database.GetDataByTypeAndId<ProtoPopulationMilestones>("city1_population")?.Milestones ?? [];
        if (reached + 1 >= milestones.Length)
        {
            return TaskifyResult(TransactionResultType.XPMaxLevel);
        }

        var next = milestones[reached + 1];
        if (CountPeople(city) < next.Population)
        {
            return TaskifyResult(TransactionResultType.NotEnoughCurrency);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        blob.PopulationMilestoneIndex.Value = reached + 1;
        PatcherPopulationTitles.Mark(blob);
        var source = new CurrencyChangeFields
        {
            Action = CurrencyChangeFields.ActionGameGrant,
            SourceType = RewardSource,
            SourceId = string.Create(CultureInfo.InvariantCulture, $"milestone_{reached}"),
        };
        var granted = GrantHelper.ApplyToPlayer(new GrantContext(blob, new() { Currency = source }, Timestamp), next.RewardGrants.EmptyIfNull());
        BattlePassTaskHelper.CollectGranted(database, blob, Timestamp, granted);
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }
}
