using Quarn.Core.Util;
using Rules.Tests.Transactions;

namespace Rules.Tests.LocalServices;

public sealed class DamageTests
{
    /// <summary>Some thousand times one file of the device or the server is flipped, cut, emptied or lost: nothing else is.</summary>
    [Fact]
    public async Task NoDamagedFileCostsAnything()
    {
        var random = new Random(7);
        var played = await Play();
        (string Folder, IFileSystem Disk)[] disks = [(OnlineWorld.DeviceFolder, played.DeviceDisk), (OnlineWorld.ServerFolder, played.ServerDisk)];
        var files = disks.SelectMany(static d => d.Disk.Directory.GetFiles(d.Folder)).ToList();
        Assert.InRange(files.Count, 12, 30);
        foreach (var file in files)
        {
            for (var time = 0; time < LongRuns.Choose(seconds: 100, full: 2_000); time++)
            {
                var world = new OnlineWorld { DeviceDisk = Copy(disks[0]), ServerDisk = Copy(disks[1]) };
                var disk = file.StartsWith(OnlineWorld.DeviceFolder, StringComparison.Ordinal) ? world.DeviceDisk : world.ServerDisk;
                Damage(disk, file, time, random);

                await world.Restart();
                Assert.Equal((3, 3), (world.Blob.Flags["sent"], world.Blob.Flags["waiting"]));
                await world.Commit(new SetBlobFlag("later", time));
                var sync = await world.Synchronize(alwaysPull: time % 2 == 0);
                Assert.DoesNotContain(sync.Iterations, static i => i.Push.ResultType != PushResultType.PushedAllChanges);

                await world.Restart();
                Assert.Equal((3, 3, time), (world.Blob.Flags["sent"], world.Blob.Flags["waiting"], world.Blob.Flags["later"]));
                Assert.Equal(world.Blob.ComputeChecksum(), world.ServerBlob.ComputeChecksum());
            }
        }
    }

    /// <summary>When the copy is gone as well, something may be lost, but the game runs and saves again.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("{")]
    [InlineData("[1]")]
    [InlineData("1 9223372036854775807\n{}")]
    [InlineData("1 3155378975999999999\nnothing")]
    public async Task NoFileStopsTheGame(string content)
    {
        var played = await Play();
        (string Folder, IFileSystem Disk)[] disks = [(OnlineWorld.DeviceFolder, played.DeviceDisk), (OnlineWorld.ServerFolder, played.ServerDisk)];
        foreach (var file in disks.SelectMany(static d => d.Disk.Directory.GetFiles(d.Folder)).Where(static f => !f.EndsWith(".copy", StringComparison.Ordinal)))
        {
            var world = new OnlineWorld { DeviceDisk = Copy(disks[0]), ServerDisk = Copy(disks[1]) };
            var disk = file.StartsWith(OnlineWorld.DeviceFolder, StringComparison.Ordinal) ? world.DeviceDisk : world.ServerDisk;
            disk.File.WriteAllText(file, content);
            disk.File.Delete(file + ".copy");
            await world.Restart();
            Assert.Equal(TransactionResultType.Success, (await world.Commit(new SetBlobFlag("later", 1))).ResultType);
            await world.Synchronize(alwaysPull: true);
            await world.Commit(new SetBlobFlag("later", 2));
            await world.Synchronize();
            await world.Restart();
            Assert.Equal(2, world.Blob.Flags["later"]);
            Assert.Equal(world.Blob.ComputeChecksum(), world.ServerBlob.ComputeChecksum());
        }
    }

    /// <summary>Everything damaged, and nothing can be written: full, or read-only.</summary>
    [Fact]
    public async Task ADiskThatCanNotBeWrittenToDoesNotStopTheGame()
    {
        var played = await Play();
        var disk = new FailingDisk { FailsForGood = true };
        disk.Directory.CreateDirectory(OnlineWorld.DeviceFolder);
        foreach (var file in played.DeviceDisk.Directory.GetFiles(OnlineWorld.DeviceFolder))
        {
            disk.WriteAllBytes(file, [1, 2, 3]);
        }

        disk.WriteAllText(OnlineWorld.DeviceFolder + "/Commit.list", "PlayerBlob.json\ncomplete");
        disk.WriteAllText(OnlineWorld.DeviceFolder + "/Variants.bin.temp", "a");
        var world = new OnlineWorld { DeviceDisk = disk, ServerDisk = played.ServerDisk };
        disk.StepsLeft = 0;
        await world.Restart();
        Assert.Equal(3, world.Blob.Flags["sent"]);
        Assert.Equal(TransactionResultType.Success, (await world.Commit(new SetBlobFlag("later", 1))).ResultType);

        disk.StepsLeft = null;
        await world.Commit(new SetBlobFlag("later", 2));
        Assert.Equal([1, 2, 3], disk.ReadAllBytes(OnlineWorld.DeviceFolder + "/PlayerBlob.json.damaged"));
        await world.Restart();
        Assert.Equal((3, 2), (world.Blob.Flags["sent"], world.Blob.Flags["later"]));
    }

    private static async Task<OnlineWorld> Play()
    {
        var world = await OnlineWorld.WithNewPlayer();
        await world.Commit(new SetBlobFlag("sent", 3));
        await world.Synchronize();
        await world.Commit(new SetBlobFlag("waiting", 3));
        return world;
    }

    private static FileSystemInMemory Copy((string Folder, IFileSystem Disk) from)
    {
        var copy = new FileSystemInMemory();
        copy.Directory.CreateDirectory(from.Folder);
        foreach (var file in from.Disk.Directory.GetFiles(from.Folder))
        {
            copy.File.WriteAllBytes(file, [.. from.Disk.File.ReadAllBytes(file)]);
        }

        return copy;
    }

    private static void Damage(IFileSystem disk, string file, int time, Random random)
    {
        var content = disk.File.ReadAllBytes(file);
        switch (time)
        {
            case 0:
                disk.File.Delete(file);
                break;
            case 1:
                disk.File.WriteAllBytes(file, []);
                break;
            case < 30:
                disk.File.WriteAllBytes(file, content[..random.Next(content.Length)]);
                break;
            default:
                if (content.Length > 0)
                {
                    content[random.Next(content.Length)] ^= (byte)(1 << random.Next(8));
                }

                break;
        }
    }
}
