using Quarn.Core.Util.Profiling;

namespace Quarn.Core.Util.Storage.Profiling;

/// <inheritdoc/>
public sealed class StorageScope(string storageScopeName, string storageScopeUid)
    : ProfilerScope(StorageScopeManager.StorageScopeManagerInstance, storageScopeName, storageScopeUid);
