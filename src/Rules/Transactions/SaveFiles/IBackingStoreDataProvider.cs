namespace TransactionSystem;

/// <summary>Holds what a file is to contain next.</summary>
public interface IBackingStoreDataProvider
{
    /// <summary>A snapshot was taken that is not in the file yet.</summary>
    bool IsDirty { get; set; }

    /// <summary>Without a value there is no file.</summary>
    bool IsDataPresent { get; }

    void CopyDataTo(Stream stream);

    bool VerifyData(Stream stream);
}
