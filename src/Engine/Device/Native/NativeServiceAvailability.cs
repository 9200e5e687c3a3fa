namespace Spirefold.Engine;

/// <summary>The desktop has no such services, and so no advertising identifier.</summary>
internal sealed class NativeServiceAvailability
{
    private const int ServiceMissing = 1;

    public static NativeServiceAvailability GetInstance() => new();

    public int IsGooglePlayServicesAvailable(object activity) => ServiceMissing;
}
