namespace Quarn.Qdk.Services.Guilds;

/// <summary>The guilds service, as the rest of the program reaches it.</summary>
public abstract class GuildsPackageBase
{
    public abstract GuildsServiceBase Service { get; }
}

/// <summary>The player's guild at the beginning of a session.</summary>
public sealed class GuildSessionStart;
