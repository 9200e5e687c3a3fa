namespace TransactionSystem;

/// <summary>One stored file. New content is staged beside it, and takes its place when everything else is staged too.</summary>
public abstract class BackingStoreBase
{
    public IBackingStoreDataProvider? DataProvider { get; set; }

    public BackingStoreState State { get; protected set; }

    public abstract bool Exists { get; }

    public abstract Stream OpenRead();

    /// <summary>Does nothing when the data provider has no news.</summary>
    public abstract void Stage(OperationLog? log);

    public abstract void Commit(OperationLog? log);

    public abstract void DeleteStagedData(OperationLog? log);

    /// <summary>Keeps the file aside as it is, so that writing to it loses nothing.</summary>
    public abstract void KeepCopy(string reason, KeptKind kind = KeptKind.Damaged);

    /// <summary>The same, but only when the next commit writes the file.</summary>
    public abstract void KeepWhenReplaced(string reason);
}

public enum KeptKind
{
    /// <summary>It can't be read, or not fully.</summary>
    Damaged,

    /// <summary>Something else takes its place.</summary>
    Replaced,
}
