using Rules.Tests.Player;
using Quarn.Qdk.Services.Common;

namespace Rules.Tests.Transactions;

/// <summary>A saved game on which rules run by themselves, as on the device or as on the game server, without the processor around them.</summary>
internal sealed class TransactionWorld(PlayerBlob blob, ClientServerType side = ClientServerType.Client, bool allowCheats = false)
{
    /// <summary>The player of <see cref="PlayerTestData"/>, on the device.</summary>
    public TransactionWorld(params (string Id, ProtoData Record)[] more)
        : this(PlayerTestData.CreateBlob(more))
    {
    }

    public PlayerBlob Blob { get; } = blob;

    /// <summary>Stands at <see cref="PlayerTestData.Now"/> until it is set.</summary>
    public FixedTimeContext Time { get; } = new() { Now = PlayerTestData.Now };

    public TestServices Services { get; } = new();

    public Observable<long> DeviceId { get; } = new(7);

    public Observable<Pid> Player { get; } = new(new Pid(42));

    /// <summary>What the last run logged.</summary>
    public OperationLog Log { get; private set; } = new();

    public TransactionContext Context => field ??= new TransactionContext(
        Player, DeviceId, "1", Blob.ProtoDB, null, new ProtoExpressionBaseEvalContext(null, Blob, Blob.ProtoDB), Services, side, Time)
    {
        AllowCheats = allowCheats,
    };

    /// <summary>Runs the rule on <see cref="Blob"/>. What a failed one changed stays, so that a test can see it.</summary>
    public TransactionResult Run(Transaction transaction)
    {
        Log = new OperationLog();
        using var context = new OperationContext(OperationType.Other, Log, Context, null, c => new BlobContext(c, Blob));
        transaction.ChecksumAtBeginning = Blob.ComputeChecksum();
        try
        {
            return RunToEnd(transaction, context).GetAwaiter().GetResult();
        }
        catch (TransactionResultException exception)
        {
            return new TransactionResult(exception.ResultType, exception.Message);
        }
    }

    private static async Task<TransactionResult> RunToEnd(Transaction transaction, OperationContext context)
    {
        await transaction.RequestData(context);
        await context.FetchRequestedData();
        return await transaction.ProcessAsync(context);
    }
}
