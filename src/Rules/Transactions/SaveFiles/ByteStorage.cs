using Quarn.Core.QLogger;

namespace TransactionSystem;

/// <summary>A value that is stored as bytes. They are made when the snapshot is taken, so that the value may change while they are written.</summary>
public abstract class ByteStorage<T> : IObjectStorage<T>, IBackingStoreDataProvider
{
    private readonly Func<T?>? loadDefault;

    protected ByteStorage(BackingStoreBase? backingStore, Func<T?>? loadDefault)
    {
        BackingStore = backingStore;
        this.loadDefault = loadDefault;
        backingStore?.DataProvider = this;
    }

    public BackingStoreBase? BackingStore { get; }

    public bool IsDirty { get; set; }

    public bool IsDataPresent => Snapshot is not null;

    /// <summary>One after the other they are the file; null stands for no file.</summary>
    public IReadOnlyList<byte[]>? Snapshot { get; private set; }

    protected abstract string LoggerName { get; }

    /// <summary>A file that can't be read counts as none, and a copy of it is kept.</summary>
    public T? Load()
    {
        IsDirty = false;
        Snapshot = null;
        if (BackingStore?.Exists == true)
        {
            try
            {
                using var stream = new MemoryStream();
                using (var file = BackingStore.OpenRead())
                {
                    file.CopyTo(stream);
                }

                Snapshot = [stream.ToArray()];
                stream.Position = 0;
                return Read(stream);
            }
            catch (Exception exception)
            {
                LoggerFactory.Instance.ForName(LoggerName).Error(exception.Message);
                BackingStore.KeepCopy(exception.Message);
            }
        }

        return loadDefault is null ? default : loadDefault();
    }

    public void TakeSnapshot(T? data) => TakeEncodedSnapshot(Encode(data) is { } bytes ? [bytes] : null);

    public void TakeEncodedSnapshot(IReadOnlyList<byte[]>? parts)
    {
        Snapshot = parts;
        IsDirty = true;
    }

    public void CopyDataTo(Stream stream)
    {
        foreach (var part in Snapshot!)
        {
            stream.Write(part);
        }
    }

    public bool VerifyData(Stream stream) =>
        Snapshot!.All(part => DataVerificationHelper.StreamContinuesWith(stream, part)) && stream.Position == stream.Length;

    protected abstract T? Read(Stream stream);

    protected abstract byte[]? Encode(T? data);
}
