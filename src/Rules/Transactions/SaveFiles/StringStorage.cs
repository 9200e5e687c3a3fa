using System.Text;

namespace TransactionSystem;

public sealed class StringStorage : IObjectStorage<string>, IBackingStoreDataProvider
{
    private readonly Func<string?>? loadFuncIfFileDoesNotExist;

    public StringStorage(BackingStoreBase? backingStore, Func<string?>? loadFuncIfFileDoesNotExist = null)
    {
        BackingStore = backingStore;
        this.loadFuncIfFileDoesNotExist = loadFuncIfFileDoesNotExist;
        backingStore?.DataProvider = this;
    }

    public BackingStoreBase? BackingStore { get; }

    public bool IsDirty { get; set; }

    public bool IsDataPresent => Snapshot is not null;

    private string? Snapshot { get; set; }

    public static string? ReadText(BackingStoreBase? store)
    {
        if (store?.Exists != true)
        {
            return null;
        }

        using var file = store.OpenRead();
        var bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        return StartsWithByteOrderMark(bytes) ? new StreamReader(new MemoryStream(bytes)).ReadToEnd() : Encoding.UTF8.GetString(bytes);
    }

    public static void WriteText(Stream stream, ReadOnlySpan<char> text)
    {
        using var writer = new StreamWriter(stream, leaveOpen: true);
        writer.Write(text);
    }

    /// <summary>A file that can't be read counts as none, and is kept.</summary>
    public string? Load()
    {
        try
        {
            Snapshot = ReadText(BackingStore);
        }
        catch (Exception exception)
        {
            Snapshot = null;
            BackingStore!.KeepCopy(exception.Message);
        }

        return Snapshot ?? loadFuncIfFileDoesNotExist?.Invoke();
    }

    public void TakeSnapshot(string? data)
    {
        Snapshot = data;
        IsDirty = true;
    }

    public void CopyDataTo(Stream stream) => WriteText(stream, Snapshot!);

    public bool VerifyData(Stream stream) =>
        DataVerificationHelper.StreamContainsString(stream, Encoding.UTF8, Snapshot!, allowExcessDataInStream: false);

    // Some editors write one.
    private static bool StartsWithByteOrderMark(byte[] bytes) => bytes is [0xEF, 0xBB, ..] or [0xFE, 0xFF, ..] or [0xFF, 0xFE, ..];
}
