/*
 * Describes a report about a player and turns it into the members of a JSON request. Callers start
 * from the nested Builder, set the optional properties in an object initializer, and call Build,
 * which checks image reports and returns a plain CreateParameters or null. ToDictionary is called
 * later, when the reporter is known.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.CsReport;

/// <summary>A report about a player.</summary>
public record CreateParameters
{
    private const string ImageKey = "image";

    /// <summary>
    /// Copies the categories, so later changes to the caller's collection don't reach the report.
    /// </summary>
    private CreateParameters(Qid qidToReport, IEnumerable<CategoryCode> categoryCodes, ReportService service) =>
        (QidToReport, CategoryCodes, Service) = (qidToReport, [.. categoryCodes], service);

    public Qid QidToReport { get; }

    public IReadOnlyList<CategoryCode> CategoryCodes { get; }

    public ReportService Service { get; }

    public string? Reason { get; init; }

    public IDictionary<string, object?>? OtherInfo { get; init; }

    /// <summary>
    /// Required members are written each time, Reason and OtherInfo just when set. Categories go
    /// out as numbers: Spam is sent as 5.
    /// </summary>
    public Dictionary<string, object?> ToDictionary(Qid reporterQid)
    {
        var members = new Dictionary<string, object?>
        {
            ["reporterQid"] = reporterQid.ToString(),
            ["reportedQid"] = QidToReport.ToString(),
            ["categoryCodes"] = CategoryCodes.Select(static code => (int)code).ToList(),
            ["service"] = Service.ToString(),
        };
        if (Reason is not null)
        {
            members["reason"] = Reason;
        }

        if (OtherInfo is not null)
        {
            members["otherInfo"] = OtherInfo;
        }

        return members;
    }

    /// <summary>
    /// An object initializer runs after the constructor, so setting OtherInfo on an image report
    /// replaces the dictionary that holds the picture; Build then returns null unless the new one
    /// has an "image" key too. Build's copy is shallow and shares OtherInfo with the builder.
    /// </summary>
    public sealed record Builder : CreateParameters
    {
        public Builder(Qid qidToReport, IEnumerable<CategoryCode> categoryCodes, ReportService service)
            : base(qidToReport, categoryCodes, service)
        {
        }

        public Builder(Qid qidToReport, CategoryCode categoryCode, ReportService service)
            : base(qidToReport, [categoryCode], service)
        {
        }

        /// <summary>About a picture.</summary>
        public Builder(Qid qidToReport, IEnumerable<CategoryCode> categoryCodes, Uri imageUrl)
            : base(qidToReport, categoryCodes, ReportService.Image) => OtherInfo = new Dictionary<string, object?> { [ImageKey] = imageUrl.AbsoluteUri };

        /// <summary>About a picture.</summary>
        public Builder(Qid qidToReport, CategoryCode categoryCode, Uri imageUrl)
            : this(qidToReport, [categoryCode], imageUrl)
        {
        }

        /// <summary>Null, with a log line, for a report about a picture that lacks the picture.</summary>
        public CreateParameters? Build() =>
            Preconditions.True(Service != ReportService.Image || OtherInfo?.ContainsKey(ImageKey) == true, "image reports must contain image data in OtherInfo")
                ? new CreateParameters(this)
                : null;
    }
}

/// <summary>
/// These numbers are sent as they stand, so changing one changes what existing reports mean.
/// </summary>
public enum CategoryCode
{
    Other = 0,
    NudityOrPornography = 1,
    HateSpeechOrViolence = 2,
    Impersonation = 3,
    ThreateningOrIllegal = 4,
    Spam = 5,
    SexuallyExplicity = 6,
    PhotoDnaReject = 7,
}

/// <summary>The kind of content that a report is about.</summary>
public readonly record struct ReportService(string Name)
{
    /// <summary>
    /// Compared by name, so new ReportService("image") equals this and falls under Build's image
    /// check as well.
    /// </summary>
    public static readonly ReportService Image = new("image");

    public static implicit operator string(ReportService service) => service.Name;

    public override string ToString() => Name;
}
