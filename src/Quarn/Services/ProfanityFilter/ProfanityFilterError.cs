namespace Quarn.Qdk.Services.ProfanityFilter;

public enum ProfanityFilterError
{
    Unknown = -1,
    InternalError = -2,
    PreconditionFailure = -3,
}
