namespace TransactionSystem;

/// <summary>One value that survives restarts. A snapshot reaches its file with the next commit of the save files.</summary>
public interface IObjectStorage<T>
{
    BackingStoreBase? BackingStore { get; }

    T? Load();

    void TakeSnapshot(T? data);
}
