using Quarn.Core.Util;
using Quarn.Qdk.Services.Identity;

namespace Quarn.Authentication;

/// <summary>The question for an address. It stays open until one is accepted, or the player gives up.</summary>
public abstract class QuarnAccountLoginFlowBase
{
    public abstract void Cancel();

    /// <summary>Ends the question with an error of the game's own.</summary>
    public abstract void Fail(ErrorInfo<Either<AttachConflict, LoginErrorInfo>>? errorInfo);

    /// <summary>Ends when the whole sign-in has, further prompts included. After a failure the player may try again.</summary>
    public abstract Task<Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>> SubmitIdentifier(string? identifier);
}
