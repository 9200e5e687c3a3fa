namespace Quarn.Authentication;

/// <summary>Why an address was not proved.</summary>
public sealed record VerifyErrorInfo(VerifyError Error, string? ErrMesg = null);

public enum VerifyError
{
    Unknown = 0,
    Preconditions = 1,
    AlreadyVerified = 2,
    NotVerifiable = 3,
    ServiceError = 4,
    UndeliverableEmailAddress = 5,
    Cancelled = 6,
}
