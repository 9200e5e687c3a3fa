using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Profile;

public sealed class ProfileAttributes
{
    private ProfileAttributes(Builder builder) => (Picture, FirstName, LastName, Age, Gender, AdsOptOut) =
        (builder.Picture, builder.FirstName, builder.LastName, builder.Age, builder.Gender, builder.AdsOptOut);

    public Uri? Picture { get; }

    public string? FirstName { get; }

    public string? LastName { get; }

    public int? Age { get; }

    public Gender? Gender { get; }

    public bool? AdsOptOut { get; }

    public override string ToString() => Json.Serialize(ToDictionary());

    internal static Builder? ParseBuilder(JsonReader reader)
    {
        if (!reader.ReadObjectStart())
        {
            return null;
        }

        var attributes = new Builder();
        while (reader.ReadKey() is { } key)
        {
            switch (key.ToString())
            {
                case "first_name":
                    attributes.FirstName = reader.ReadString()?.ToString();
                    break;
                case "last_name":
                    attributes.LastName = reader.ReadString()?.ToString();
                    break;
                case "gender":
                    attributes.Gender = reader.ReadString()?.ToString() is { } gender && ProfileServiceUtils.Genders.TryGetValue(gender, out var known) ? known : null;
                    break;
                case "age":
                    attributes.Age = reader.ReadInt();
                    break;
                case "profile_picture_url":
                    attributes.Picture = Uri.TryCreate(reader.ReadString()?.ToString(), UriKind.Absolute, out var picture) ? picture : null;
                    break;
                case "ads_opt_out":
                    attributes.AdsOptOut = reader.ReadBool();
                    break;
                default:
                    Log<ProfileService>.Info("Unknown key '{0}' in parsing ProfileAttributes with value '{1}'", key, reader.ReadObject());
                    break;
            }
        }

        return attributes;
    }

    /// <summary>The service takes the age as a text, and answers with a number.</summary>
    internal Dictionary<string, object?> ToDictionary()
    {
        (string, object?)[] members =
        [
            ("first_name", FirstName),
            ("last_name", LastName),
            ("gender", Gender?.ToString().ToLowerInvariant()),
            ("age", Age is { } age ? ConvertInvariant.ToString(age) : null),
            ("profile_picture_url", Picture?.AbsoluteUri),
            ("ads_opt_out", AdsOptOut),
        ];
        return members.Where(static m => m.Item2 is not null).ToDictionary(static m => m.Item1, static m => m.Item2);
    }

    public sealed class Builder
    {
        public Builder()
        {
        }

        public Builder(ProfileAttributes attributes) => (Picture, FirstName, LastName, Age, Gender, AdsOptOut) =
            (attributes.Picture, attributes.FirstName, attributes.LastName, attributes.Age, attributes.Gender, attributes.AdsOptOut);

        public Uri? Picture { get; set; }

        public string? FirstName { get; set; }

        public string? LastName { get; set; }

        public int? Age { get; set; }

        public Gender? Gender { get; set; }

        public bool? AdsOptOut { get; set; }

        public ProfileAttributes Build() => new(this);
    }
}

public enum Gender
{
    Male = 0,
    Female = 1,
}
