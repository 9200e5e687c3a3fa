using Quarn.Core.Net;
using Quarn.Core.Util;
using Quarn.Payments.IAP.Impl;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Track;
using Spirefold.Engine;

namespace Quarn.Payments.IAP;

/// <summary>The purchases for a program without a container. The purchaser belongs to the package.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class InAppPurchasePackage : InAppPurchasePackageBase
{
    private static readonly PerHost<InAppPurchasePackage?> instance = new();

    public InAppPurchasePackage(
        NetPackageBase netPackage, ServicesCommonPackageBase servicesCommonPackage, TrackPackageBase trackPackage, InAppPurchaseSettings settings, PreferencesBase prefs)
    {
        Settings = settings;
        InAppPurchaser = QdkDependencyPaymentsIapEngine.CreatePurchaser(
            QdkDependencyPaymentsIapEngine.CreateCatalogService(netPackage.WebClient, settings),
            new InAppPurchaseService(servicesCommonPackage.Client, settings),
            trackPackage.Service,
            settings,
            QdkDependencyPaymentsIapEngine.CreateCatalogSerializer(settings),
            prefs,
            servicesCommonPackage.Client);
        instance.Value = this;
    }

    public static InAppPurchasePackage? Instance => instance.Value;

    public override InAppPurchaserBase InAppPurchaser { get; protected set; }

    public override InAppPurchaseSettings Settings { get; protected set; }

    public override void Dispose()
    {
        if (instance.Value == this)
        {
            instance.Value = null;
        }

        InAppPurchaser.Dispose();
    }
}
