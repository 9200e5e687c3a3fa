using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Vantle;

/// <summary>Sends to players on their realtime channels. For servers only.</summary>
public abstract class VantleServiceBase
{
    /// <param name="serviceName">Whose handler gets the message.</param>
    public abstract Task<Result<VantleServiceError>> PublishToPlayerIds(IReadOnlySet<Pid>? playerIds, string? serviceName, string? message);

    /// <summary>To everybody who plays.</summary>
    public abstract Task<Result<VantleServiceError>> PublishToApp(string? type, string? message);
}
