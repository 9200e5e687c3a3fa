using Quarn.Qdk.Services.Common;

namespace Spirefold;

/// <summary>The host of the maker's catalogs. It knows no players.</summary>
internal sealed class LocalCatalogEndpoint(LocalShop shop) : ILocalEndpoint
{
    public bool IsOpenToAll => true;

    public bool Serves(string path) => path.StartsWith("catalog/", StringComparison.Ordinal);

    public Task<LocalAnswer> Answer(Pid player, LocalRequest request) => Task.FromResult(new LocalAnswer(200, shop.GetSignedCatalog()));
}
