using Spirefold.Engine;

namespace Spirefold;

/// <summary>What the build knows of itself, and where it looks for newer content.</summary>
public sealed class BuildInfo : DataAsset
{
    [Authored] public string GitCommitSha { get; set; } = "";

    [Authored] public string BranchName { get; set; } = "";

    [Authored] public string BuildNumber { get; set; } = "";

    [Authored] public string BuildConfiguration { get; set; } = "";

    [Authored] public string BuildTimestamp { get; set; } = "";

    /// <summary>Empty when there is no content but what came with the program.</summary>
    [Authored] public string DlcS3BaseURL { get; set; } = "";

    [Authored] public string DlcAppVersion { get; set; } = "";

    [Authored] public string DlcBuildTarget { get; set; } = "";
}
