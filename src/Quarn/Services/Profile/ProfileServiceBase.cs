using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Profile;

/// <summary>Public profiles of players. The game asks for none.</summary>
public abstract class ProfileServiceBase
{
    /// <summary>The service refuses larger batches.</summary>
    public const int MaxProfileBatchSize = 100;

    public abstract Task<Result<Profile?, ProfileErrorData>> Get(Pid playerId);

    public abstract Task<Result<IReadOnlyDictionary<Pid, Profile>?, ProfileErrorData>> Get(ISet<Pid>? playerIds);

    /// <summary>Replaces the whole profile.</summary>
    public abstract Task<Result<Profile?, ProfileErrorData>> Set(Pid playerId, ProfileParameters? profile);

    /// <summary>Changes what the parameters name, and creates a profile where there is none and a name is given.</summary>
    public abstract Task<Result<Profile?, ProfileErrorData>> Update(Pid playerId, ProfileParameters? profile);

    public abstract Task<Result<ProfileErrorData>> Delete(Pid playerId);

    public abstract Task<Result<IReadOnlyList<Profile>?, ProfileErrorData>> Search(string name, int offset, int limit);
}
