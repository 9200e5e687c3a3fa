namespace Quarn.Qdk.Services.Common;

/// <summary>The client belongs to the container.</summary>
public sealed class ServicesCommonContainerPackage(ServiceClientBase client) : ServicesCommonPackageBase
{
    public override ServicesSettings Settings { get; } = client.Settings;

    public override ServiceClientBase Client { get; } = client;
}
