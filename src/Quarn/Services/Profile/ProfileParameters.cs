using Quarn.Core.JsonUtil;

namespace Quarn.Qdk.Services.Profile;

/// <summary>What a player's profile is to become. An update keeps what is null here: take away the empty metadata to keep the stored ones.</summary>
public sealed class ProfileParameters
{
    public string? Name { get; set; }

    public ProfileAttributes Attributes { get; set; } = new ProfileAttributes.Builder().Build();

    public Dictionary<string, object?>? Metadata { get; set; } = [];

    public override string ToString()
    {
        var members = new Dictionary<string, object?>();
        if (Name is not null)
        {
            members["profile_name"] = Name;
        }

        members["attributes"] = Attributes.ToDictionary();
        if (Metadata is not null)
        {
            members["metadata"] = Metadata;
        }

        return Json.Serialize(members);
    }
}
