using Quarn.Core.JsonUtil;
using Quarn.Core.Util;

namespace Quarn.Payments.IAP.Impl;

/// <summary>The catalog as JSON text, wherever that lies.</summary>
public abstract class JsonCatalogSerializerCommon : CatalogSerializerBase
{
    private const string Timestamp = "timestamp";
    private const string Catalog = "catalog";

    public override Result<CachedCatalog, CatalogSerializerError> Load()
    {
        try
        {
            if (!IsCatalogPresent())
            {
                return Result<CachedCatalog, CatalogSerializerError>.Error(CatalogSerializerError.NoCacheFound, "No cache found for the catalog.");
            }

            var stored = (IDictionary<string, object?>)Json.Deserialize(ReadCatalog())!;
            var timestamp = TimeUtil.TimestampToDateTime(stored.GetLongOrThrow(Timestamp));
            var items = stored.GetObjectOrThrow<IList<object?>>(Catalog)
                .OfType<IDictionary<string, object?>>()
                .Select(PurchasableItem.FromDictionary)
                .Where(static item => item is not null);
            return Result<CachedCatalog, CatalogSerializerError>.Success(new CachedCatalog([.. items], timestamp));
        }
        catch (Exception exception)
        {
            return Result<CachedCatalog, CatalogSerializerError>.Error(
                CatalogSerializerError.Unknown, "Exception while loading the catalog.", null, exception);
        }
    }

    public override Result Save(CachedCatalog catalog)
    {
        try
        {
            WriteCatalog(Json.Serialize(new Dictionary<string, object?>
            {
                [Timestamp] = TimeUtil.DateTimeToTimestamp(catalog.CatalogTimestamp),
                [Catalog] = catalog.Items.Where(static item => item is not null).Select(static item => item!.ToDictionary()),
            }));
            return Result.Success();
        }
        catch (Exception exception)
        {
            return Result.Error(null, "Exception while trying to save the catalog.", e: exception);
        }
    }

    protected abstract bool IsCatalogPresent();

    protected abstract string ReadCatalog();

    protected abstract void WriteCatalog(string contents);
}
