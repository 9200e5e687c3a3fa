/*
 * Checks which timestamps a time-based transaction may carry and when the last accepted one moves
 * on. Each run uses a transaction that does nothing, so the result comes from the timestamp check
 * alone. The last accepted time is kept in the blob by device id, and the checking mode can switch
 * off single checks.
 */
using Rules.Tests.Player;
using static TransactionSystem.TimestampCheckingMode;
using static TransactionSystem.TransactionResultType;

namespace Rules.Tests.Transactions;

public class TimestampTests
{
    private static readonly DateTimeOffset Now = PlayerTestData.Now;

    /// <summary>
    /// The limits themselves are allowed: the last accepted time, two hours ahead, and the start of
    /// June 2018 in UTC. That last one is written as 20:00 on 31 May at four hours behind UTC, so
    /// the comparison must go by the instant.
    /// </summary>
    public static TheoryData<DateTimeOffset, TimestampCheckingMode, TransactionResultType> Timestamps => new()
    {
        { Now, EnableAll, Success },
        { Now.AddHours(-1), EnableAll, Success },
        { Now.AddHours(-1).AddTicks(-1), EnableAll, InvalidTimestampNotAfterMostRecentTimestamp },
        { Now.AddHours(-2), DisableNotAfterMostRecentTimestampCheck, Success },
        { Now.AddHours(2), EnableAll, Success },
        { Now.AddHours(2).AddTicks(1), EnableAll, InvalidTimestampAfterGraceWindow },
        { Now.AddHours(3), DisableAfterGraceWindowCheck, Success },
        { new(2018, 5, 31, 23, 59, 59, TimeSpan.Zero), EnableAll, InvalidTimestampBeforeEarliestPossibleTime },
        { new(2018, 5, 31, 20, 0, 0, TimeSpan.FromHours(-4)), DisableNotAfterMostRecentTimestampCheck, Success },
        { default, DisableAll, Success },
    };

    [Theory]
    [MemberData(nameof(Timestamps))]
    public void ATimestampMustLieBetweenTheLastOneAndTheNearFuture(DateTimeOffset timestamp, TimestampCheckingMode mode, TransactionResultType expected)
    {
        var world = new TransactionWorld();
        world.Blob.MostRecentTransactionMap[7] = Now.AddHours(-1);
        world.Blob.TimestampCheckingMode.Value = mode;

        Assert.Equal(expected, world.Run(new Wait { Timestamp = timestamp }).ResultType);

        // The stored time only moves forward: an accepted but earlier timestamp leaves it as it
        // was.
        var moves = expected == Success && timestamp > Now.AddHours(-1) && !mode.HasFlag(DisableUpdateMRT);
        Assert.Equal(moves ? timestamp : Now.AddHours(-1), world.Blob.MostRecentTransactionMap[7]);
    }

    [Fact]
    public void WithoutADeviceIdOnlyTheServerRefuses()
    {
        var device = new TransactionWorld();
        device.DeviceId.Value = 0;
        Assert.Equal(Success, device.Run(new Wait()).ResultType);
        Assert.Empty(device.Blob.MostRecentTransactionMap);

        // The same transaction without a device id passes on the client, which records no time for
        // it, and fails on the server.
        var server = new TransactionWorld(PlayerTestData.CreateBlob(), ClientServerType.Server);
        server.DeviceId.Value = 0;
        Assert.Equal(InvalidTimestampDeviceIdIsZero, server.Run(new Wait()).ResultType);
    }

    private sealed class Wait : TimeBasedTransaction
    {
        public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => ProgressLossInfo.None;

        protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context) => TaskifyResult(Success);
    }
}
