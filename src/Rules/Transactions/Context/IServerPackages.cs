using Quarn.Qdk.Services.Oxa;

namespace TransactionSystem;

/// <summary>What only the game server's host offers. Its <see cref="IServiceLocator"/> implements this too.</summary>
public interface IServerPackages
{
    OxaAdminServiceBase OxaAdminService { get; }

    OXAEnvironment OxaEnvironment { get; }
}
