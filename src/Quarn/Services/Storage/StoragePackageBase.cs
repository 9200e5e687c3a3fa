using Quarn.Core.ErrorHandling;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Storage;

/// <summary>The storage service, as the rest of the program reaches it.</summary>
public abstract class StoragePackageBase : DisposableBase, IStoragePackage
{
    public abstract StorageServiceBase Service { get; }
}

/// <summary>Makes a service of its own, for a program without a container.</summary>
public sealed class StoragePackage(ServicesCommonPackageBase servicesCommon) : StoragePackageBase
{
    private readonly StorageServiceBase service = new StorageService(servicesCommon.Client, servicesCommon.Settings);
    private bool disposed;

    /// <summary>Null after the package was disposed.</summary>
    public override StorageServiceBase Service => Preconditions.False(disposed, "disposed") ? service : null!;

    protected override void Dispose(bool disposing) => disposed |= disposing;
}
