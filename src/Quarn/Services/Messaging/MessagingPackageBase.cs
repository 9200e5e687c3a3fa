using Quarn.Core.ErrorHandling;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Messaging;

/// <summary>The messaging service, as the rest of the program reaches it.</summary>
public abstract class MessagingPackageBase : DisposableBase
{
    public abstract MessagingServiceBase Service { get; }
}

/// <summary>Makes a service of its own, for a program without a container.</summary>
public sealed class MessagingPackage(ServicesCommonPackageBase servicesCommon) : MessagingPackageBase
{
    private readonly MessagingServiceBase service = new MessagingService(servicesCommon.Client);
    private bool disposed;

    /// <summary>Null after the package was disposed.</summary>
    public override MessagingServiceBase Service => Preconditions.False(disposed, "Messaging Package is disposed") ? service : null!;

    protected override void Dispose(bool disposing) => disposed |= disposing;
}
