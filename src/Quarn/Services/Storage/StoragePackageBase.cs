namespace Quarn.Qdk.Services.Storage;

/// <summary>The storage service, as the rest of the program reaches it.</summary>
public abstract class StoragePackageBase : IStoragePackage
{
    public abstract StorageServiceBase Service { get; }

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected virtual void Dispose(bool disposing)
    {
    }
}
