using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Oxa;

/// <summary>Puts players into variants of experiments by hand. The game server's host has it.</summary>
public abstract class OxaAdminServiceBase
{
    public abstract Task<List<OxaExperimentAssignmentInfo>> GetWhitelistAssignments(OXAEnvironment environment, string appId, Pid playerId);

    public abstract Task<Result> UpdateWhitelistAssignment(
        OXAEnvironment environment, string appId, Pid playerId, string? experimentName, string? variant);
}
