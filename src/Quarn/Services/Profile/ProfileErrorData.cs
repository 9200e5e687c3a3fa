using Quarn.Core.JsonUtil;

namespace Quarn.Qdk.Services.Profile;

public sealed record ProfileErrorData(int Code, ProfileServiceErrorCategory Category, string? Message, string? Details)
{
    public override string ToString()
    {
        var members = new Dictionary<string, object?> { ["code"] = Code };
        if (ProfileServiceUtils.ErrorCategories.FirstOrDefault(c => c.Value == Category).Key is { } category)
        {
            members["category"] = category;
        }

        members["message"] = Message;
        members["details"] = Details;
        return Json.Serialize(members);
    }
}

public enum ProfileServiceErrorCategory
{
    Unknown = 0,
    NotFound = 1,
    UsernameViolation = 2,
    BatchSizeExceeded = 3,
    AttributesViolation = 4,
    SearchError = 5,
    ComplianceError = 6,
    PreconditionFailure = 7,
}
