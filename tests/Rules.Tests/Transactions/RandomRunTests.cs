using Quarn.Core.Util;
using Rules.Tests.LocalServices;

namespace Rules.Tests.Transactions;

/// <summary>Thousands of transactions, one after the other.</summary>
public sealed class RandomRunTests
{
    private static readonly int Steps = LongRuns.Choose(seconds: 2_000, full: 50_000);

    private static readonly string[] Sites = ["House1", "House2", "House2", "House2", "Road", "School1", "Box", "Villa", TileData.EmptyId];

    private static readonly LocalGameServerFault[] Faults =
    [
        LocalGameServerFault.None,
        LocalGameServerFault.None,
        LocalGameServerFault.Fail,
        LocalGameServerFault.LoseAnswers,
        LocalGameServerFault.WantNewerClient,
    ];

    /// <summary>In hours. The server puts up with two.</summary>
    private static readonly int[] ClockErrors = [0, 0, 1, 5, -3, -30];

    private readonly Random random = new(1);
    private readonly FailingDisk disk = new() { FailsForGood = true };

    [Fact]
    public async Task TheServerAlwaysComesToTheSame()
    {
        var world = await Begin();
        var player = new RandomPlayer(world, random, CityWorld.City, Sites);
        for (var step = 0; step < Steps; step++)
        {
            PassTime(world, clockError: 0);
            await world.Commit(player.Next());
            if (random.Next(10) == 0)
            {
                Assert.DoesNotContain((await world.Synchronize()).Iterations, static i => i.Push.ResultType == PushResultType.Desync);
            }

            // Also with transactions that the server hasn't heard of.
            if (random.Next(30) == 0)
            {
                await world.Restart();
            }
        }

        await AssertSameEnd(world);
    }

    [Fact]
    public async Task FaultsOfServerClockAndPowerEndWell()
    {
        var world = await Begin();
        var player = new RandomPlayer(world, random, CityWorld.City, Sites);
        var clockError = 0;
        for (var step = 0; step < Steps; step++)
        {
            world.Server.Fault = random.Next(30) == 0 ? Faults[random.Next(Faults.Length)] : world.Server.Fault;
            clockError = random.Next(100) == 0 ? ClockErrors[random.Next(ClockErrors.Length)] : clockError;
            disk.StepsLeft = random.Next(50) == 0 ? random.Next(12) : null;
            PassTime(world, clockError);
            await world.Commit(player.Next());
            if (random.Next(10) == 0)
            {
                await world.Synchronize();
            }

            if (disk.StepsLeft is not null)
            {
                disk.StepsLeft = null;
                await world.Restart();
            }
        }

        // What was played ahead of time waits until the server's clock has come there.
        world.Server.Fault = LocalGameServerFault.None;
        world.ServerTime.Now = world.ServerTime.Now.AddHours(ClockErrors.Max());
        PassTime(world, clockError: 0);
        await AssertSameEnd(world);
    }

    /// <summary>Somebody has the player's token, and sends beside the game what it has sent, spoilt or not, and play of his own.</summary>
    [Fact]
    public async Task RequestsBesideTheGameEndWell()
    {
        for (var round = 0; round < Steps / 50; round++)
        {
            var world = await Begin(new FileSystemInMemory());
            var player = new RandomPlayer(world, random, CityWorld.City, Sites);
            var story = new List<string>();
            for (var step = 0; step < 50; step++)
            {
                PassTime(world, clockError: 0);
                switch (random.Next(12))
                {
                    case < 6:
                        var transaction = player.Next();
                        story.Add($"plays {transaction}: {(await world.Commit(transaction)).ResultType}");
                        break;
                    case < 9:
                        story.Add(await HostileRequestTests.Attack(world, random, player.Next()));
                        break;
                    case < 11:
                        var sync = await world.Synchronize(alwaysPull: random.Next(2) == 0);
                        story.Add($"synchronizes: {string.Join(", ", sync.Iterations.Select(static i => $"{i.Push.ResultType} {i.Pull?.ResultType}"))}");
                        break;
                    default:
                        await world.Restart();
                        story.Add("restarts");
                        break;
                }
            }

            // Whoever goes on playing hears of what the server has.
            await world.Commit(new SetBlobFlag("last", round));
            story.Add($"synchronizes: {string.Join(", ", (await world.Synchronize()).Iterations.Select(static i => $"{i.Push.ResultType} {i.Pull?.ResultType}"))}");
            await world.Synchronize();
            Assert.True(world.ServerBlob.ComputeChecksum() == world.Blob.ComputeChecksum(), $"Round {round}:\n{string.Join('\n', story)}");
        }
    }

    private async Task<OnlineWorld> Begin(IFileSystem? deviceDisk = null)
    {
        var world = new OnlineWorld(
            allowCheats: false,
            [
                .. CityWorld.Records,
                (CityWorld.City, new ProtoCity { Width = 12, Height = 12, Subdivisions = ["land"] }),
                ("FTUEInitial7", new ProtoFTUE()),
                CityWorld.Setting("useMergeTilesHeatmap", "1"),
                CityWorld.Setting("RB_BlankNoRoad_HS", "-5"),
            ])
        {
            DeviceDisk = deviceDisk ?? disk,
            ServerTime = new FixedTimeContext { Now = CityWorld.Now },
        };
        await world.Restart();
        await world.Commit(new NewPlayer(freshBlobsOnly: true, lootTableSeed: 5, world.Time.Now));
        await world.Commit(new NewCity(CityWorld.City, world.Time.Now));
        await world.Commit(new CompleteFTUE("FTUEInitial7", world.Time.Now));
        return world;
    }

    private void PassTime(OnlineWorld world, int clockError)
    {
        world.ServerTime.Now += TimeSpan.FromSeconds(random.Next(600));
        world.Time.Now = world.ServerTime.Now.AddHours(clockError);
    }

    private static async Task AssertSameEnd(OnlineWorld world)
    {
        await world.Synchronize();
        await world.Synchronize(alwaysPull: true);
        Assert.Null(world.Processor.Batcher.GetFirstTransaction());
        Assert.Equal(world.ServerBlob.ComputeChecksum(), world.Blob.ComputeChecksum());
    }
}
