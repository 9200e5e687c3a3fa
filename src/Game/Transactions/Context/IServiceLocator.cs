using Quarn.Qdk.Services.Storage;

namespace TransactionSystem;

/// <summary>The online services that transactions reach. A program without one of them gives null.</summary>
public interface IServiceLocator
{
    StoragePackageBase? Storage { get; }
}
