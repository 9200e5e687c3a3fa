/*
 * Sends a report about a player to the service and returns the new report's id. Create checks the
 * parameters and the sign-in first; if either fails, it returns PreconditionFailure without
 * sending anything. Otherwise it posts the parameters with the session's Qid as reporter, and
 * ReadId takes the id from the answer.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.Net;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.CsReport;

/// <summary>Tells customer support about other players.</summary>
public abstract class CsReportServiceBase
{
    public abstract Task<Result<ReportId, CreateError>> Create(CreateParameters? parameters);
}

public enum CreateError
{
    Unknown = 0,
    InternalError = 1,
    PreconditionFailure = 2,
}

public readonly record struct ReportId(string Id)
{
    public override string ToString() => Id;
}

/// <summary>Sends reports over HTTP, in the name of the signed-in player.</summary>
public sealed class CsReportService(ServiceClientBase serviceClient) : CsReportServiceBase
{
    public override Task<Result<ReportId, CreateError>> Create(CreateParameters? parameters)
    {
        var checks = new MultiPreconditions();
        checks.NotNull(parameters, "parameters");
        checks.HasUserAuth(serviceClient);
        // The request is built in the success branch alone, which is why parameters and Session
        // can be used there without another null test.
        return checks.IsSuccessful
            ? serviceClient.RequestJson("csreport/create", WebMethod.Post, parameters!.ToDictionary(serviceClient.Session!.Qid))
                .CallbackDisposeRequestOnSuccess()
                .ExtractResponse(CreateError.Unknown, CreateError.InternalError, ReadId)
            : Task.FromResult(Result<ReportId, CreateError>.Error(CreateError.PreconditionFailure, checks.ErrorMessage));
    }

    /// <summary>
    /// The id is the answer's single key, and the value beside it is ignored. An answer with no
    /// keys, or with two, throws.
    /// </summary>
    private static ReportId ReadId(Dictionary<string, object?> answer) =>
        answer.Count == 1 ? new ReportId(answer.Keys.First()) : throw new FormatException("Invalid response json, must have only one key");
}
