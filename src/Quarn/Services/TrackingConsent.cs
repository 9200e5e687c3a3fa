using Spirefold;

namespace Quarn.Qdk.Services.Common;

/// <summary>
/// The gate before everything that tells the services about a player: tracked events and the remote log. While it is closed, nothing is queued,
/// written or sent. It is closed until the player is known to have accepted the terms.
/// </summary>
public sealed class TrackingConsent
{
    private readonly Observable<bool> isGiven = new(false);

    public bool IsGiven
    {
        get => isGiven.Value;
        set => isGiven.Value = value;
    }

    /// <summary>Runs the action once, as soon as the gate has been opened for the first time.</summary>
    public void WhenGiven(Action action) => _ = new OneShotCallbackWhenTrue(isGiven, action);
}
