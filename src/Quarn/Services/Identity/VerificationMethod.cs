namespace Quarn.Qdk.Services.Identity;

/// <summary>How a person proves an address: by a code that is typed, or by following a link.</summary>
public enum VerificationMethod
{
    Code = 0,
    Link = 1,
}
