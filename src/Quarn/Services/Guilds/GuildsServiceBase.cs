using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Guilds;

public abstract class GuildsServiceBase
{
    public abstract Task<Result<GuildId, GuildError>> PlayerGuildId(Pid playerId);
}
