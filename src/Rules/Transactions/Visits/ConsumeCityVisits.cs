using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Takes over the likes that visitors left since the last time, this week and the week before.</summary>
[ProtoContract]
public sealed partial class ConsumeCityVisits : TimeBasedTransaction
{
    /// <summary>Of a week. Every player may write there, and what is taken from it stays in the saved game for long.</summary>
    private const int MaxLogLength = 20_000;

    private static readonly TimeSpan Week = TimeSpan.FromSeconds(VisitCity.bucketDuration);

    public ConsumeCityVisits()
    {
    }

    public ConsumeCityVisits(string? cityId, int salt, int index, DateTimeOffset timestamp)
        : base(timestamp) => (CityId, Salt, Index) = (Required(cityId, "City Id is invalid!"), salt, index);

    [ProtoMember(3)] public string? CityId { get; set; }

    /// <summary>How much of this week's text the device had seen.</summary>
    [ProtoMember(4)] public int Index { get; set; }

    [ProtoMember(5)] public int Salt { get; set; }

    public override Task RequestData(OperationContext context)
    {
        context.BlobContext.RequestPrimaryPlayerBlob();
        var pid = context.TransactionContext.PrimaryPid.Value;
        context.BlobContext.RequestAppendBlob(VisitCity.GetVisitBlobId(pid, CityId, Timestamp));
        context.BlobContext.RequestAppendBlob(VisitCity.GetVisitBlobId(pid, CityId, Timestamp - Week));
        return Task.CompletedTask;
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(CityId).Append(Index).Append(Salt).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        if (!context.TryOpenCity(CityId, out _, out var blob, out var city))
        {
            return TaskifyResult(TransactionResultType.UnknownCity);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        var likes = new Dictionary<int, List<TileVisit>>();
        var week = VisitCity.GetVisitWeek(Timestamp);
        if (city.VisitWeek < week)
        {
            ReadLastWeek(context, city, week - 1, likes);
        }

        ReadThisWeek(context, city, week, likes);
        city.VisitWeek = week;
        if (likes.Count > 0)
        {
            var merged = city.VisitData.ToDictionary(static t => t.Key, t => t.Value.Concat(likes.GetValueOrDefault(t.Key) ?? []).ToList());
            foreach (var (tile, visits) in likes)
            {
                merged.TryAdd(tile, visits);
            }

            city.VisitData.ReplaceWith(merged);
            blob.IsDirty = true;
        }

        return TaskifyResult(TransactionResultType.Success);
    }

    private void ReadLastWeek(OperationContext context, CityData city, int lastWeek, Dictionary<int, List<TileVisit>> likes)
    {
        var start = city.VisitWeek == lastWeek ? city.VisitIndex : 0;
        if (GetText(context, Timestamp - Week) is { } text && start < text.Length)
        {
            VisitLog.Read(text[start..], Salt, likes);
        }
    }

    private void ReadThisWeek(OperationContext context, CityData city, int week, Dictionary<int, List<TileVisit>> likes)
    {
        var start = city.VisitWeek == week ? city.VisitIndex : 0;
        if (GetText(context, Timestamp) is { } text && start < text.Length)
        {
            var end = Math.Min(text.Length, Index);
            VisitLog.Read(text[start..end], Salt, likes);
            city.VisitIndex = end;
        }
        else if (city.VisitWeek != week)
        {
            city.VisitIndex = 0;
        }
    }

    private string? GetText(OperationContext context, DateTimeOffset time)
    {
        context.BlobContext.TryGetAppendBlob(VisitCity.GetVisitBlobId(context.TransactionContext.PrimaryPid.Value, CityId, time), out var text);
        return text?.Length > MaxLogLength ? text[..MaxLogLength] : text;
    }
}
