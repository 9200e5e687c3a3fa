namespace Quarn.Qdk.Services.Oxa;

/// <summary>An experiment and the variant that a player was put into.</summary>
public sealed class OxaExperimentAssignmentInfo(string? experimentName, string? variantName, bool wasWhiteList, List<string>? allVariants)
{
    public readonly string? ExperimentName = experimentName;
    public readonly string? VariantName = variantName;
    public readonly bool WasWhiteList = wasWhiteList;
    public readonly List<string>? AllVariants = allVariants;
}
