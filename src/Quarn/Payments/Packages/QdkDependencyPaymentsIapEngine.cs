using Quarn.Core.Net;
using Quarn.Core.Platform;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Payments.IAP.Impl;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Track;

namespace Quarn.Payments.IAP;

/// <summary>Puts the purchases into the container, which must be given <see cref="InAppPurchaseSettings"/>.</summary>
public sealed class QdkDependencyPaymentsIapEngine
    : Core.Qdk.Dependency<QdkDependencyCoreNet, QdkDependencyCorePlatform, QdkDependencyCoreUtil, QdkDependencyServicesCommon, QdkDependencyServicesTrack>
{
    public override void Init(Core.Qdk.Builder qdkBuilder)
    {
        qdkBuilder.SetFactory<InAppPurchasePackageBase>(
            static qdk => new InAppPurchaseContainerPackage(qdk.Get<InAppPurchaserBase>(), qdk.Get<InAppPurchaseSettings>()));
        qdkBuilder.SetFactory<CatalogServiceBase>(static qdk => CreateCatalogService(qdk.Get<WebClientBase>(), qdk.Get<InAppPurchaseSettings>()));
        qdkBuilder.SetFactory(static qdk => new InAppPurchaseService(qdk.Get<ServiceClientBase>(), qdk.Get<InAppPurchaseSettings>()));
        qdkBuilder.SetFactory<JsonCatalogSerializerCommon>(static qdk => CreateCatalogSerializer(qdk.Get<InAppPurchaseSettings>()));
        qdkBuilder.SetFactory<InAppPurchaserBase>(static qdk => CreatePurchaser(
            qdk.Get<CatalogServiceBase>(),
            qdk.Get<InAppPurchaseService>(),
            qdk.Get<TrackServiceBase>(),
            qdk.Get<InAppPurchaseSettings>(),
            qdk.Get<JsonCatalogSerializerCommon>(),
            qdk.Get<PreferencesBase>(),
            qdk.Get<ServiceClientBase>()));
    }

    internal static CatalogService CreateCatalogService(WebClientBase webClient, InAppPurchaseSettings settings) =>
        new(webClient, settings.CatalogUrl, settings.CatalogTimeout, settings.ClientSharedKey, settings);

    internal static FileCatalogSerializer CreateCatalogSerializer(InAppPurchaseSettings settings)
    {
        var path = settings.CachedCatalogFilePath;
        if (string.IsNullOrEmpty(path))
        {
            path = InAppPurchaseSettings.GetCachedCatalogDefaultPath();
            Log<QdkDependencyPaymentsIapEngine>.Warn("Empty/null cached catalog file path set. Defaulting to {0}", path);
        }

        return new FileCatalogSerializer(path);
    }

    internal static InAppPurchaser CreatePurchaser(
        CatalogServiceBase catalogService,
        InAppPurchaseServiceBase inAppPurchaseService,
        TrackServiceBase trackService,
        InAppPurchaseSettings settings,
        CatalogSerializerBase catalogSerializer,
        PreferencesBase prefs,
        ServiceClientBase serviceClient) =>
        InAppPurchaser.CreateWithCatalogFromFile(
            catalogService, inAppPurchaseService, trackService, settings, catalogSerializer, prefs, null, serviceClient);
}
