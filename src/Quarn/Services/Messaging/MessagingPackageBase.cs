namespace Quarn.Qdk.Services.Messaging;

/// <summary>The messaging service, as the rest of the program reaches it.</summary>
public abstract class MessagingPackageBase
{
    public abstract MessagingServiceBase Service { get; }
}
