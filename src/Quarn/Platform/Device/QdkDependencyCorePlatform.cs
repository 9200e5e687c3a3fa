namespace Quarn.Core.Platform;

/// <summary>Puts the device's facts into the container, with those that every start needs at hand.</summary>
public class QdkDependencyCorePlatform : Qdk.Dependency
{
    public override void Init(Qdk.Builder qdkBuilder)
    {
        DeviceInfo.MarkAuthoritativeThread();
        DeviceInfo.InitCachedValues();
        qdkBuilder.Set(new DeviceInformation());
    }
}
