using Quarn.Core.Util;

namespace Quarn.Payments.IAP.Impl;

public enum CatalogSerializerError
{
    Unknown = -1,
    NoCacheFound = -2,
}

/// <summary>Keeps the last catalog, so that the next start has prices before the network answers.</summary>
public abstract class CatalogSerializerBase
{
    public abstract Result<CachedCatalog, CatalogSerializerError> Load();

    public abstract Result Save(CachedCatalog catalog);
}
