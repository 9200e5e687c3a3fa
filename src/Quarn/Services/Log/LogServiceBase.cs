using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Log;

/// <summary>Sends records to the remote log.</summary>
public abstract class LogServiceBase
{
    public abstract Task<Result> Log(string level, IDictionary<string, string> entry);
}
