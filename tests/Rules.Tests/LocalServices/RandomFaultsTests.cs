using Rules.Tests.Transactions;

namespace Rules.Tests.LocalServices;

public sealed class RandomFaultsTests
{
    /// <summary>Lost answers, refused calls, restarts and power cuts, in any order: nothing is done twice, and nothing is lost.</summary>
    [Fact]
    public async Task DeviceAndServerNeverGetOutOfStep()
    {
        for (var seed = 0; seed < 10; seed++)
        {
            var random = new Random(seed);
            var disk = new FailingDisk { FailsForGood = true };
            var world = new OnlineWorld(allowCheats: true) { DeviceDisk = disk };
            await world.Restart();
            await world.Commit(new NewPlayer(freshBlobsOnly: true, lootTableSeed: seed, world.Time.UtcNow));
            var score = 0;
            for (var step = 0; step < 200; step++)
            {
                world.Time.Now = world.ServerTime.Now += TimeSpan.FromSeconds(random.Next(100));
                score += await AddScore();
                switch (random.Next(10))
                {
                    case 0:
                        world.Server.Fault = (LocalGameServerFault)random.Next(3);
                        break;
                    case 1 or 2 or 3:
                        await Synchronize();
                        break;
                    case 4:
                        await world.Restart();
                        break;
                    case 5:
                        score += await PlayUntilThePowerIsCut();
                        break;
                    case 6:
                        // There is no network, and nobody is signed in.
                        world.Processor.Context.DeviceId.Value = 0;
                        break;
                }
            }

            world.Server.Fault = LocalGameServerFault.None;
            world.Processor.Context.DeviceId.Value = 7;
            await Synchronize();
            Assert.Equal(world.Blob.ComputeChecksum(), world.ServerBlob.ComputeChecksum());
            Assert.Equal(score, world.Blob.ExtraCityScore.Value);

            async Task<int> AddScore()
            {
                Assert.Equal(TransactionResultType.Success, (await world.Commit(new CheatAddCityScore(1, world.Time.UtcNow))).ResultType);
                return 1;
            }

            async Task Synchronize()
            {
                var sync = await world.Synchronize(alwaysPull: random.Next(2) == 0);
                Assert.DoesNotContain(sync.Iterations, static i => i.Push.ResultType == PushResultType.Desync);
            }

            async Task<int> PlayUntilThePowerIsCut()
            {
                var saved = world.Blob.ExtraCityScore.Value;
                for (disk.StepsLeft = random.Next(40); disk.StepsLeft > 0;)
                {
                    await AddScore();
                    if (disk.StepsLeft > 0 && random.Next(2) == 0)
                    {
                        await Synchronize();
                    }
                }

                var last = world.Blob.ExtraCityScore.Value;
                disk.StepsLeft = null;
                await world.Restart();

                // Only what was being saved at that moment may be gone.
                Assert.InRange(world.Blob.ExtraCityScore.Value, Math.Max(saved, last - 1), last);
                return world.Blob.ExtraCityScore.Value - saved;
            }
        }
    }
}
