using Quarn.Qdk.Services.Storage;

namespace Game.Tests.Transactions;

/// <summary>No online services but those that a test puts in.</summary>
internal sealed class TestServices : IServiceLocator
{
    public StoragePackageBase? Storage { get; set; }
}
