namespace Quarn.Qdk.Services.Identity;

public enum IdentityServiceError
{
    Unknown = -1,
}
