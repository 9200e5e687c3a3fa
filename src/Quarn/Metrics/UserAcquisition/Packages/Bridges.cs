/*
 * Connects the tracker to analytics, authentication and payments by decorating a service of each
 * in the container. The analytics and payments decorators return the service unchanged and only
 * subscribe to events, with an OnDispose step that undoes it. The authentication decorator returns
 * a wrapper in place of the flow.
 */
using Quarn.Authentication;
using Quarn.Metrics.Analytics;
using Quarn.Payments.IAP;

namespace Quarn.Metrics.UserAcquisition;

// What other packages tell the tracker.

/// <summary>Levels, lessons and the game's own actions.</summary>
public sealed class QdkDependencyMetricsUserAcquisitionAnalyticsEngine : Core.Qdk.Dependency<QdkDependencyMetricsAnalytics, QdkDependencyMetricsUserAcquisitionEngine>
{
    public override void Init(Core.Qdk.Builder qdkBuilder) => qdkBuilder.AddDecorator<AnalyticsServiceBase>(static (qdk, service) =>
    {
        var listener = new UserAcquisitionHooks(qdk.Get<UATrackerBase>());
        var hooks = qdk.Get<AnalyticsHooksBase>();
        listener.Bind(hooks);
        // The lambda keeps the very listener and hooks that were bound, so exactly those handlers
        // are removed.
        qdk.OnDispose<AnalyticsServiceBase>(() => listener.Unbind(hooks));
        return service;
    });
}

/// <summary>A new way to sign in is a registration.</summary>
public sealed class QdkDependencyMetricsUserAcquisitionAuthenticationEngine : Core.Qdk.Dependency<QdkDependencyAuthentication, QdkDependencyMetricsUserAcquisitionEngine>
{
    /// <summary>
    /// The bridge takes over disposal of the inner flow, so no OnDispose step is registered here.
    /// </summary>
    public override void Init(Core.Qdk.Builder qdkBuilder) => qdkBuilder.AddDecorator<AuthenticationFlowBase>(
        static (qdk, flow) => new AuthenticationFlowUserAcquisitionBridge(flow, qdk.Get<UATrackerBase>()));
}

/// <summary>Purchases, where the program registers a purchaser.</summary>
public sealed class QdkDependencyMetricsUserAcquisitionPaymentsIapEngine : Core.Qdk.Dependency<QdkDependencyMetricsUserAcquisitionEngine>
{
    public override void Init(Core.Qdk.Builder qdkBuilder) => qdkBuilder.AddDecorator<InAppPurchaserBase>(static (qdk, purchaser) =>
    {
        var tracker = qdk.Get<UATrackerBase>();
        purchaser.PurchaseCompleted += Report;
        // Report is a local function over this call's tracker, so adding and removing it name the
        // same handler; two separate lambdas would not match.
        qdk.OnDispose<InAppPurchaserBase>(() => purchaser.PurchaseCompleted -= Report);
        return purchaser;

        void Report(object? sender, PurchaseCompleteEventArgs purchase) => PurchaseReport.Send(tracker, purchase);
    });
}
