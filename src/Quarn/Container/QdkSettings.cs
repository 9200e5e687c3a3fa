namespace Quarn.Core;

/// <summary>The application that a container is built for.</summary>
public class QdkSettings(string appId, string appVersion)
{
    public string AppId { get; } = appId;

    public string AppVersion { get; } = appVersion;
}
