/*
 * Builds the package's modules around one QTrackSharedState. Core raises and lowers the started
 * flag in that state, and so opens or closes the modules together. Callers work with the abstract
 * base, while the sealed package fills its properties in the constructor.
 */
namespace Quarn.Metrics.QTrack;

/// <summary>Records of fixed schemas, a module for each family.</summary>
public abstract partial class QTrackPackageBase
{
    public abstract QTrackCore Core { get; }

    public abstract QTrackModule<QTrackAdjustAttributionEvent> Adjust { get; }

    public abstract QTrackModule<QTrackPlayerAuthEvent> Install { get; }

    public abstract QTrackModule<QTrackTermsOfServiceAction> TermsOfService { get; }

    public abstract QTrackModule<QTrackPlayerActiveEvent> Visit { get; }
}

public sealed partial class QTrackPackage : QTrackPackageBase
{
    private readonly QTrackSharedState sharedState;

    public QTrackPackage(QTrackSharedState sharedState)
    {
        this.sharedState = sharedState;
        Adjust = new(sharedState);
        Install = new(sharedState);
        TermsOfService = new(sharedState);
        Visit = new(sharedState);
        // Built last: it takes Visit and Install, which would still be null above their own
        // assignments.
        Core = new QTrackCore(sharedState, Visit, Install);
    }

    public override QTrackCore Core { get; }

    public override QTrackModule<QTrackAdjustAttributionEvent> Adjust { get; }

    public override QTrackModule<QTrackPlayerAuthEvent> Install { get; }

    public override QTrackModule<QTrackTermsOfServiceAction> TermsOfService { get; }

    public override QTrackModule<QTrackPlayerActiveEvent> Visit { get; }
}
