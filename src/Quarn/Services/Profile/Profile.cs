using System.Collections.ObjectModel;
using System.Globalization;
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Profile;

/// <summary>What other players may know of one. Built by its builder, or read from an answer.</summary>
public sealed class Profile
{
    private Profile(Builder builder)
    {
        PlayerId = builder.PlayerId;
        Name = builder.Name;
        Suffix = builder.Suffix;
        Attributes = (builder.Attributes ?? new ProfileAttributes.Builder()).Build();
        Metadata = builder.Metadata?.AsReadOnly() ?? ReadOnlyDictionary<string, object?>.Empty;
        CreatedAt = builder.CreatedAt;
        UpdatedAt = builder.UpdatedAt;
    }

    public Pid PlayerId { get; }

    public string? Name { get; }

    /// <summary>Tells apart those who have the same name.</summary>
    public string? Suffix { get; }

    public ProfileAttributes Attributes { get; }

    public IReadOnlyDictionary<string, object?> Metadata { get; }

    public DateTime CreatedAt { get; }

    public DateTime UpdatedAt { get; }

    /// <summary>Null for JSON null.</summary>
    public static Profile? Parse(JsonReader reader)
    {
        if (!reader.ReadObjectStart())
        {
            return null;
        }

        var profile = new Builder();
        while (reader.ReadKey() is { } key)
        {
            switch (key.ToString())
            {
                case "id":
                    profile.PlayerId = new Pid(ReadText(reader));
                    break;
                case "profile_name":
                    profile.Name = ReadText(reader);
                    break;
                case "suffix":
                    profile.Suffix = reader.ReadString()?.ToString();
                    break;
                case "attributes":
                    profile.Attributes = ProfileAttributes.ParseBuilder(reader);
                    break;
                case "metadata":
                    profile.Metadata = reader.ReadDictionary();
                    break;
                case "created_at":
                    profile.CreatedAt = ReadTime(reader);
                    break;
                case "updated_at":
                    profile.UpdatedAt = ReadTime(reader);
                    break;
                default:
                    Log<ProfileService>.Info("Unknown key '{0}' in parsing Profile with value '{1}'", key, reader.ReadObject());
                    break;
            }
        }

        return profile.Build();
    }

    public override string ToString()
    {
        var members = new Dictionary<string, object?> { ["id"] = PlayerId.ToString(), ["profile_name"] = Name };
        if (Suffix is not null)
        {
            members["suffix"] = Suffix;
        }

        members["attributes"] = Attributes.ToDictionary();
        members["metadata"] = new Dictionary<string, object?>(Metadata);
        members["created_at"] = CreatedAt.ToString("o", CultureInfo.InvariantCulture);
        members["updated_at"] = UpdatedAt.ToString("o", CultureInfo.InvariantCulture);
        return Json.Serialize(members);
    }

    private static string ReadText(JsonReader reader) => reader.ReadString()?.ToString() ?? throw new FormatException("A profile lacks a text.");

    private static DateTime ReadTime(JsonReader reader) =>
        DateTime.Parse(ReadText(reader), CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind);

    public sealed class Builder
    {
        public Builder()
        {
        }

        public Builder(Profile profile)
        {
            PlayerId = profile.PlayerId;
            Name = profile.Name;
            Suffix = profile.Suffix;
            Attributes = new ProfileAttributes.Builder(profile.Attributes);
            Metadata = new Dictionary<string, object?>(profile.Metadata);
            CreatedAt = profile.CreatedAt;
            UpdatedAt = profile.UpdatedAt;
        }

        public Pid PlayerId { get; set; }

        public string? Name { get; set; }

        public string? Suffix { get; set; }

        public ProfileAttributes.Builder? Attributes { get; set; }

        public Dictionary<string, object?>? Metadata { get; set; }

        public DateTime CreatedAt { get; set; }

        public DateTime UpdatedAt { get; set; }

        public Profile Build() => new(this);
    }
}
