namespace Quarn.Qdk.Services.Storage;

/// <summary>The service belongs to the container.</summary>
public sealed class StorageContainerPackage(StorageServiceBase service) : StoragePackageBase
{
    public override StorageServiceBase Service { get; } = service;
}
