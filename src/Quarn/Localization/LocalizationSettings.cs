namespace Quarn.Content.QLocalization;

public sealed class LocalizationSettings
{
    /// <summary>Lists the string tables, one path a line. Read only when nobody else lists them.</summary>
    public string ManifestFile { get; set; } = "Localization/manifest";

    /// <summary>Shows a missing text as its key in square brackets rather than as nothing.</summary>
    public bool MissingStringsReturnToken { get; set; } = true;
}
