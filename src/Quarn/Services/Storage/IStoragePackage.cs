/*
 * Disposable holder through which a program reaches the storage service.
 */
namespace Quarn.Qdk.Services.Storage;

public interface IStoragePackage : IDisposable
{
    StorageServiceBase Service { get; }
}
