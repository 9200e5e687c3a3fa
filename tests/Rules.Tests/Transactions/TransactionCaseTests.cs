using Rules.Tests.LocalServices;

namespace Rules.Tests.Transactions;

/// <summary>Every transaction succeeds once and is refused once, and leaves device and game server with the same saved game.</summary>
public sealed class TransactionCaseTests
{
    private static readonly TransactionCase[] Table = [.. CityCases.All, .. EconomyCases.All, .. SocialCases.All, .. CheatCases.All];

    /// <summary>The name is for whoever reads the test's report.</summary>
    public static TheoryData<int, string> Cases
    {
        get
        {
            var data = new TheoryData<int, string>();
            foreach (var (index, entry) in Table.Index())
            {
                data.Add(index, $"{entry.Transaction.GetType().Name} {entry.Result}");
            }

            return data;
        }
    }

    [Theory]
    [MemberData(nameof(Cases))]
    public async Task DeviceAndServerAgree(int index, string name)
    {
        var entry = Table[index];
        var world = await OnlineWorld.WithNewPlayer(allowCheats: true, CityWorld.Records);
        await world.Server.Edit(OnlineWorld.Player, blob => SetStage(blob, entry));
        await world.Synchronize(alwaysPull: true);
        var before = world.Blob.ComputeChecksum();

        Assert.Equal((name, entry.Result), (name, (await world.Commit(entry.Transaction)).ResultType));
        if (entry.Then is var (read, expected))
        {
            Assert.Equal(expected, read(world.Blob));
        }

        var answer = await world.Send(entry.Transaction);
        Assert.Equal((entry.Result, TransactionResultFlags.None), (answer.ResultType, answer.ResultFlags));
        Assert.Equal(world.Blob.ComputeChecksum(), world.ServerBlob.ComputeChecksum());
        Assert.True(entry.Result == TransactionResultType.Success || before == world.Blob.ComputeChecksum());
    }

    [Fact]
    public void PlayersCannotCheat()
    {
        foreach (var entry in CheatCases.All)
        {
            Assert.Equal(TransactionResultType.CheatsNotAllowed, new TransactionWorld(CityWorld.CreateBlob()).Run(entry.Transaction).ResultType);
        }
    }

    private static void SetStage(PlayerBlob blob, TransactionCase entry)
    {
        blob.TimestampCheckingMode.Value = TimestampCheckingMode.DisableNotAfterMostRecentTimestampCheck;
        blob.Cities[CityWorld.City] = new CityData(null, blob.ProtoDB.GetDataByTypeAndId<ProtoCity>(CityWorld.City));
        entry.Given?.Invoke(blob);
    }
}
