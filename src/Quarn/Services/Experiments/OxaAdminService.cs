using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Oxa;

/// <summary>There are no assignments by hand: every question is answered with nothing, and no service is asked.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class OxaAdminService : OxaAdminServiceBase
{
    public override Task<List<OxaExperimentAssignmentInfo>> GetWhitelistAssignments(OXAEnvironment environment, string appId, Pid playerId) =>
        Task.FromResult<List<OxaExperimentAssignmentInfo>>([]);

    public override Task<Result> UpdateWhitelistAssignment(
        OXAEnvironment environment, string appId, Pid playerId, string? experimentName, string? variant) => Task.FromResult(Result.Success());

    public Task<Dictionary<string, List<string>>> GetOxaExperimentList(OXAEnvironment environment, string appId) =>
        Task.FromResult(new Dictionary<string, List<string>>());

    /// <summary>As the service names it.</summary>
    public static string OxaEnvironmentToString(OXAEnvironment environment) =>
        OXAService.ToText(environment) ?? throw new ArgumentException("unknown oxa environment type", nameof(environment));

    /// <summary>The names in an experiment's definition, which is a parsed JSON object.</summary>
    public static List<string> GetVariantsFromExperimentDefinition(object? definition) =>
        definition is IDictionary<string, object?> experiment
            ? [.. experiment.GetListOrDefault<IDictionary<string, object?>>("variants").Select(static v => v.GetOrDefault<string>("name")).OfType<string>()]
            : [];
}
