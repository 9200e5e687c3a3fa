using Quarn.Qdk.Services.Track;

namespace Quarn.Qdk.Services.QTrack;

/// <summary>What a player has said about themselves, and where.</summary>
public sealed class QTrackPlayerDemographicsData : QTrackEvent
{
    public const string GenderMale = "male";
    public const string GenderFemale = "female";
    public const string GenderOther = "other";
    public const string SourceLocationInternal = "internal";
    public const string SourceLocationExternal = "external";

    public string? FirstName { get; set; }

    public string? LastName { get; set; }

    public long Age { get; set; }

    public DateTime BirthDate { get; set; }

    public string? Gender { get; set; }

    public string? City { get; set; }

    public string? State { get; set; }

    public string? Country { get; set; }

    public string? ZipCode { get; set; }

    public string? Email { get; set; }

    public string? Phone { get; set; }

    public string? SourceAppId { get; set; }

    public string? SurfaceLocation { get; set; }

    public string? SourceLocation { get; set; }

    public string? IP { get; set; }

    public long? ClientDeviceTs { get; set; }

    /// <summary>Null unless all three places are known.</summary>
    public string? GetChannel() =>
        string.IsNullOrEmpty(SourceAppId) || string.IsNullOrEmpty(SurfaceLocation) || string.IsNullOrEmpty(SourceLocation)
            ? null
            : $"{SourceAppId}_{SurfaceLocation}_{SourceLocation}";

    public override TrackEventBase? ToTrackEvent() => new TrackEventBuilder("demographic.player_demographics", "1.0.0")
        .DatumSetEmptyIfNotSet("firstName", FirstName)
        .DatumSetEmptyIfNotSet("lastName", LastName)
        .Datum("age", Age)
        .DatumIfSet("birthDate", BirthDate)
        .DatumSetEmptyIfNotSet("gender", Gender)
        .DatumIfSet("city", City)
        .DatumIfSet("state", State)
        .DatumIfSet("country", Country)
        .DatumIfSet("zip", ZipCode)
        .DatumIfSet("email", Email)
        .DatumIfSet("phone", Phone)
        .DatumIfSet("channel", GetChannel())
        .DatumIfSet("ip", IP)
        .ClientDeviceTs(ClientDeviceTs)
        .Build();
}
