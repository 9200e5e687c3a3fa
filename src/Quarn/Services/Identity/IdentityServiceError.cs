namespace Quarn.Qdk.Services.Identity;

/// <summary>Why the identity service did not do what it was asked.</summary>
public sealed record IdentityServiceError(int Code, IdentityServiceErrorCategory Category, string? Message, string? Detail);

public enum IdentityServiceErrorCategory
{
    Unknown = 0,
    PreconditionFailure = 1,
    NotFound = 8,
    ServerInternal = 12,
    NoConnection = 17,
    RequestDenied = 24,
    InvalidInstallCredentials = 25,
}
