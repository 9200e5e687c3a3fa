namespace Quarn.Qdk.Services.Common;

/// <summary>The service client, as the rest of the program reaches it.</summary>
public abstract class ServicesCommonPackageBase : DisposableBase
{
    public abstract ServicesSettings Settings { get; }

    public abstract ServiceClientBase Client { get; }
}
