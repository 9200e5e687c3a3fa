/*
 * Downloads files through the whole fetching pipeline from a loopback HTTP server and checks what
 * ends up on the disk. Publish creates one plain and one compressed file and keeps the bytes the
 * server sends; Make and Fetch turn them into batches for worker threads. Answer serves each
 * request and hands it to misbehave when a test has set that, so it must be set before fetching
 * starts. The counters answers and ranges show afterwards whether content was asked for again or
 * continued from where it broke off.
 */
using System.IO.Compression;
using System.Text;
using Spirefold.Tests;

namespace Game.Tests.Content;

/// <summary>Files come from a real host over HTTP that behaves as hosts do on a bad day.</summary>
public sealed class ContentHostTests : IDisposable
{
    private const int Size = 300_000;

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly Dictionary<string, byte[]> published = [];
    private readonly DlcFrameworkConfig config = new() { Logger = new RamLogger() };
    private readonly List<ManifestFile> files = [];
    private readonly LoopbackServer host;
    /// <summary>
    /// Range headers as they were received. Requests may be answered at the same time, so adding
    /// takes a lock.
    /// </summary>
    private readonly List<string> ranges = [];
    /// <summary>
    /// Gets the requested offset, the full published bytes and the connection, and then has to
    /// write the whole answer itself. Null means a correct answer.
    /// </summary>
    private Func<int, byte[], Stream, Task>? misbehave;
    private int answers;

    public ContentHostTests()
    {
        host = new LoopbackServer(Answer);
        config.PersistentDataFileSystem = new StandardFileSystem(config, folder, allowCreatingFolders: true);
        // The 300 ms limit for reading must stay well below the 1000 ms that the stalling host
        // waits, or that case would no longer run into the timeout.
        config.CdnFileSystem = new HttpFileSystem(config, host.Url, 2000, timeoutForReadWriteInMilliseconds: 300);
        config.PipelineFactory = new PipelineFactory(config);
        Publish("plain.bundle", isCompressed: false);
        Publish("packed.bundle", isCompressed: true);
    }

    public void Dispose()
    {
        config.Dispose();
        host.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    public static TheoryData<string> BadDays => ["behaves", "cuts", "stalls", "sends wrong bytes", "claims less", "ignores ranges", "says it is broken"];

    [Theory]
    [MemberData(nameof(BadDays))]
    public void TheRightFilesArriveInTheEnd(string badDay)
    {
        // Holds the hashes of contents whose first answer was spoilt. Using the content as key
        // makes each file fail once, whichever worker asks for it.
        var hasFailed = new HashSet<string>();
        misbehave = badDay == "behaves" ? null : async (offset, content, stream) =>
        {
            // Once for each file; the next answer is as it should be.
            if (offset > 0 || !hasFailed.Add(HashUtil.ComputeSHA1HashString(content)))
            {
                // A host that ignores ranges sends everything from the start with status 200, even
                // when the client asked for the rest. The client must not append that to what it
                // has.
                await SendAsync(stream, content, badDay == "ignores ranges" ? 0 : offset);
                return;
            }

            var half = content[..(content.Length / 2)];
            switch (badDay)
            {
                case "cuts" or "ignores ranges":
                    // Promises the full length, sends half and closes, so the client can tell from
                    // HTTP alone that bytes are missing.
                    await SendAsync(stream, half, 0, content.Length);
                    stream.Close();
                    break;
                case "stalls":
                    await SendAsync(stream, half, 0, content.Length);
                    await Task.Delay(1000);
                    stream.Close();
                    break;
                case "sends wrong bytes":
                    var wrong = content.ToArray();
                    // One flipped bit leaves the length right, so only the hash can reveal it.
                    wrong[^9] ^= 1;
                    await SendAsync(stream, wrong, 0);
                    break;
                case "claims less":
                    // Here Content-Length agrees with the half that is sent. HTTP sees a complete
                    // answer, and only the size or hash in the manifest shows that it is short.
                    await SendAsync(stream, half, 0);
                    break;
                default:
                    await stream.WriteAsync(Encoding.ASCII.GetBytes(LoopbackServer.Reply(500, "<html>sorry</html>")));
                    break;
            }
        };

        var batch = Fetch(workers: 2);

        Assert.False(batch.EncounteredErrors, ((RamLogger)config.Logger!).GetAllLinesAsOneString());
        Assert.All(batch.Entries, entry =>
        {
            Assert.Equal(BatchEntryState.Present, entry.State);
            Assert.Equal(entry.File.Hash, HashUtil.ComputeSHA1HashString(File.ReadAllBytes(entry.LoadableFileRef!.FullPath)));
        });
        // Only the two finished files remain; the compressed download is gone once it is unpacked.
        Assert.Equal(2, Directory.GetFiles(folder).Length);
        // Where good bytes arrived before the fault, the client must continue with a range. Wrong
        // bytes and an error page leave nothing to build on, so those files are asked for from the
        // beginning.
        Assert.Equal(badDay is "cuts" or "stalls" or "claims less" or "ignores ranges", ranges.Count > 0);

        // Whatever is there is never asked for again.
        var asked = answers;
        Assert.False(Fetch(workers: 1).EncounteredErrors);
        Assert.Equal(asked, answers);
    }

    [Theory]
    [InlineData("always wrong")]
    [InlineData("without end")]
    [InlineData("gone")]
    public void AHostThatNeverGetsItRightIsAClearFailureAndTheOldContentStays(string fault)
    {
        // Same name with another hash: an older version that a failed download must leave alone.
        var old = Path.Combine(folder, "plain_OLD.bundle");
        File.WriteAllText(old, "played every day");
        misbehave = async (_, content, stream) =>
        {
            switch (fault)
            {
                case "always wrong":
                    await SendAsync(stream, new byte[content.Length], 0);
                    break;
                case "without end":
                    // Without a Content-Length the body lasts until the connection closes. The
                    // loop ends only when writing fails because the client has hung up.
                    await stream.WriteAsync("HTTP/1.1 200 OK\r\nConnection: close\r\n\r\n"u8.ToArray());
                    while (true)
                    {
                        // Never the right bytes: a reader may stop exactly where the file would end.
                        await stream.WriteAsync(content.AsMemory(1));
                    }

                default:
                    await stream.WriteAsync(Encoding.ASCII.GetBytes(LoopbackServer.Reply(404, "")));
                    break;
            }
        };

        var batch = Fetch(workers: 2);

        Assert.True(batch.EncounteredErrors);
        Assert.All(batch.Entries, static entry => Assert.Equal(BatchEntryState.FailedToFetch, entry.State));
        Assert.Equal("played every day", File.ReadAllText(old));
        // Neither an empty file may stay behind nor one longer than the largest published file, so
        // the endless answer must have been cut off.
        Assert.All(Directory.GetFiles(folder), static f => Assert.InRange(new FileInfo(f).Length, 1, Size));
    }

    [Fact]
    public async Task WhatIsUrgentGoesFirstAndTheRestGoesOnWhereItWas()
    {
        // With a single worker, the urgent batch can only go first if the running one is put
        // aside.
        using var system = new BatchPrioritizationSystem(config, [new FetchThread(config, "worker")]);
        var (later, urgent) = (Make(files[0]), Make(files[1]));
        urgent.Priority = 5;
        var goOn = await BeginHalf(system, later);

        Assert.True(system.AddBatch(urgent));
        goOn.SetResult();

        WaitFor(urgent);
        WaitFor(later);
        Assert.False(later.EncounteredErrors || urgent.EncounteredErrors);
        // A range was asked for, so the interrupted file went on from its kept bytes.
        Assert.NotEmpty(ranges);
        Assert.True(system.Stop(5000));
    }

    [Fact]
    public async Task WhatWasStoppedGoesOnAfterTheNextStart()
    {
        using var system = new BatchPrioritizationSystem(config, [new FetchThread(config, "worker")]);
        var batch = Make(files[0]);
        var goOn = await BeginHalf(system, batch);

        // A wait of 0 ms can't see the worker finish, since the host still holds back the second
        // half; hence false.
        Assert.False(system.Stop(0));
        goOn.SetResult();
        system.Start();

        WaitFor(batch);
        Assert.False(batch.EncounteredErrors);
        Assert.NotEmpty(ranges);
    }

    [Fact]
    public void APartThatIsDamagedOnTheDiskDoesNotStayForever()
    {
        var packed = files[1];
        // Zeros under the name of the partial download look like a good beginning. The fetch must
        // notice that the result is wrong and get rid of them, or each new try would build on the
        // same damage.
        File.WriteAllBytes(Path.Combine(folder, packed.MakeHashedPath(packed.CompressedHash)), new byte[1000]);
        Assert.False(Fetch(workers: 1).EncounteredErrors);

        // All compressed bytes arrived before the end came, so there is nothing left to ask for.
        File.Delete(Path.Combine(folder, packed.MakeHashedPath(packed.Hash)));
        // Puts the complete compressed file back without its unpacked form, as if the program had
        // ended between download and unpacking.
        File.WriteAllBytes(Path.Combine(folder, packed.MakeHashedPath(packed.CompressedHash)), published[packed.HashedPath()]);
        var asked = answers;
        Assert.False(Fetch(workers: 1).EncounteredErrors);
        Assert.Equal(asked, answers);
    }

    [Fact]
    public void OldVersionsGoWhenNobodyListsThem()
    {
        Fetch(workers: 1);
        File.WriteAllText(Path.Combine(folder, "plain_OLD.bundle"), "");
        File.WriteAllText(Path.Combine(folder, EmergencyCrashRecoverySystem.CounterFile), "");
        var cleaner = new BulkFileDeleter(config, config.PersistentDataFileSystem!);
        // No manifest lists the counter file, so it has to be kept by name. All that should stay
        // must be registered before the deletion runs.
        cleaner.Keep(new FileRef(config.PersistentDataFileSystem!, EmergencyCrashRecoverySystem.CounterFile));

        cleaner.KeepAllFilesInManifests(new Manifest { Groups = [new() { Name = "downloads", Files = files }] });
        cleaner.DeleteAllFilesNotInFilesToKeep();

        // The two fetched files and the counter are left.
        Assert.Equal(3, Directory.GetFiles(folder).Length);
        Assert.False(File.Exists(Path.Combine(folder, "plain_OLD.bundle")));
    }

    /// <summary>Half of the first file has arrived. The rest waits for the returned source.</summary>
    private async Task<TaskCompletionSource> BeginHalf(BatchPrioritizationSystem system, Batch batch)
    {
        var hasBegun = new TaskCompletionSource();
        var mayGoOn = new TaskCompletionSource();
        misbehave = async (offset, content, stream) =>
        {
            var half = content.Length / 2;
            // Compares references, not bytes, which works because Answer passes on the very array
            // from published. Later requests with an offset fall through to the normal answer
            // below.
            if (content == published[files[0].HashedPath()] && offset == 0)
            {
                await SendAsync(stream, content[..half], 0, content.Length);
                hasBegun.TrySetResult();
                await mayGoOn.Task;
                await stream.WriteAsync(content.AsMemory(half));
                return;
            }

            await SendAsync(stream, content, offset);
        };
        system.AddBatch(batch);
        system.Start();
        await hasBegun.Task;

        // Sent is not yet kept: what is stopped before it has any of it begins anew.
        var part = Path.Combine(folder, files[0].MakeHashedPath(files[0].Hash));
        // Partial bytes of a plain file lie under its final hashed name. A new FileInfo is made on
        // each try because an existing one caches its length.
        Assert.True(SpinWait.SpinUntil(() => new FileInfo(part) is { Exists: true, Length: > 0 }, 20_000));
        return mayGoOn;
    }

    /// <summary>
    /// Writes a 200 answer, or a 206 for an offset above 0: with 150000 of 300000 the range is
    /// 150000-299999/300000 and the length 150000. A claimed size larger than the content makes the
    /// header promise bytes that never come.
    /// </summary>
    private static Task SendAsync(Stream stream, byte[] content, int offset, int? claimed = null)
    {
        var head = offset > 0
            ? $"HTTP/1.1 206 Partial Content\r\nContent-Range: bytes {offset}-{content.Length - 1}/{content.Length}\r\n"
            : "HTTP/1.1 200 OK\r\n";
        byte[] answer = [.. Encoding.ASCII.GetBytes($"{head}Content-Length: {(claimed ?? content.Length) - offset}\r\n\r\n"), .. content.AsSpan(offset)];
        return stream.WriteAsync(answer).AsTask();
    }

    private static void WaitFor(Batch batch) => Assert.True(SpinWait.SpinUntil(() => batch.State == BatchState.Complete, 20_000));

    private async Task Answer(ReceivedRequest request, Stream stream)
    {
        var content = published[request.Path.TrimStart('/')];
        // Questions about the length are answered correctly and not counted, so faults and
        // counters concern downloads only.
        if (request.Method == "HEAD")
        {
            await stream.WriteAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 200 OK\r\nContent-Length: {content.Length}\r\n\r\n"));
            return;
        }

        Interlocked.Increment(ref answers);
        var offset = 0;
        if (request.Headers.TryGetValue("Range", out var range))
        {
            // Expects an open range: "bytes=150000-" loses its first six characters and the dash,
            // which leaves 150000.
            offset = int.Parse(range["bytes=".Length..^1]);
            lock (ranges)
            {
                ranges.Add(range);
            }
        }

        await (misbehave?.Invoke(offset, content, stream) ?? SendAsync(stream, content, offset));
    }

    private void Publish(string path, bool isCompressed)
    {
        var content = new byte[Size];
        // The seed is the number of files so far, so the two contents differ but are the same on
        // each run. The second half stays zero, which gives the compressor something to shrink.
        new Random(files.Count).NextBytes(content.AsSpan(0, Size / 2));
        var file = new ManifestFile { Path = path, PublishLocation = PublishLocation.Download, Hash = HashUtil.ComputeSHA1HashString(content), Size = Size };
        if (isCompressed)
        {
            using var packed = new MemoryStream();
            // The packer must be closed before the bytes are taken, since closing writes the end
            // of the stream; leaveOpen keeps the memory stream usable.
            using (var packer = new ZLibStream(packed, CompressionLevel.Optimal, leaveOpen: true))
            {
                packer.Write(content);
            }

            content = packed.ToArray();
            (file.Compress, file.CompressedHash, file.CompressedSize) = (true, HashUtil.ComputeSHA1HashString(content), content.Length);
        }

        // For a compressed file these are the packed bytes, while Hash and Size above still
        // describe the unpacked content.
        published[file.HashedPath()] = content;
        files.Add(file);
    }

    private Batch Make(params ManifestFile[] wanted)
    {
        var batch = new Batch(config, wanted[0].Path!);
        batch.AddGroup(new ManifestGroup { Name = "downloads", Files = [.. wanted] });
        return batch;
    }

    /// <summary>
    /// Returns when each entry has an outcome, good or bad; callers must look at EncounteredErrors.
    /// The workers are disposed on the way out, so every call starts with new ones.
    /// </summary>
    private Batch Fetch(int workers)
    {
        using var system = new BatchPrioritizationSystem(config, [.. Enumerable.Range(0, workers).Select(i => new FetchThread(config, $"worker {i}"))]);
        system.Start();
        var batch = Make([.. files]);
        system.AddBatch(batch);
        WaitFor(batch);
        return batch;
    }
}
