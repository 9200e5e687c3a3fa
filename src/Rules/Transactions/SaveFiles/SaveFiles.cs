using Quarn.Core.ProtoBuf;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Storage;

namespace TransactionSystem;

/// <summary>
/// What a player has on this device: the saved game, what the game server does not know yet, and what both last agreed on. Make it
/// before anything loads: it first finishes what a stopped program left half done.
/// </summary>
public sealed class SaveFiles
{
    private readonly string folder;
    private readonly IFileSystem fileSystem;

    public SaveFiles(string folder, IFileSystem fileSystem, PlayerBlob blob)
    {
        this.folder = folder;
        this.fileSystem = fileSystem;
        var commitList = new CommitList(folder, fileSystem);
        commitList.Recover();

        var serializer = new GeneratedSerializer();
        Group = new StageAndCommitGroup(commitList);
        Blob = new PlayerBlobStorage(Store("PlayerBlob.json"), blob);
        Batches = new BatchListStorage(Store("TransactionBatchList.bin"), Store("TransactionBatchList.rest.bin"), serializer);
        Variants = new StringStorage(Store("Variants.bin"));
        LastSyncedChecksum = new BinaryStorage<int?>(
            Store("LastSyncedChecksum.bin"), static reader => reader.ReadInt32(), static (value, writer) => writer.Write(value!.Value));
        LastSyncedCas = new ProtobufStorage<Cas?>(Store("LastSyncedCas.bin"), serializer);
        Owner = new StringStorage(Store("Owner.txt"));
    }

    /// <summary>All of the files.</summary>
    public StageAndCommitGroup Group { get; }

    public PlayerBlobStorage Blob { get; }

    public IObjectStorage<TransactionBatchList> Batches { get; }

    /// <summary>The experiment variants, as the game server sent them.</summary>
    public IObjectStorage<string> Variants { get; }

    public IObjectStorage<int?> LastSyncedChecksum { get; }

    public IObjectStorage<Cas?> LastSyncedCas { get; }

    /// <summary>The id of the player whose saved game it is.</summary>
    public IObjectStorage<string> Owner { get; }

    private BackingStoreFile Store(string name)
    {
        var file = new BackingStoreFile(Path.Combine(folder, name), fileSystem);
        Group.AddValidBackingStores(file);
        return file;
    }
}
