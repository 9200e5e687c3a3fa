namespace Quarn.Qdk.Services.Oxa;

/// <summary>The environments of the experiment service.</summary>
public enum OXAEnvironment
{
    Production = 0,
    Staging = 1,
    Development = 2,
}
