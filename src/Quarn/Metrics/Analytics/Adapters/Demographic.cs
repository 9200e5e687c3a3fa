using Quarn.Core.Platform;

namespace Quarn.Metrics.Analytics.Adapters;

/// <summary>What a player has said about themselves. The game asks for none of it, so all but the device's locale stays empty.</summary>
public sealed class Demographic
{
    public int Age { get; set; }

    public string? FirstName { get; set; }

    public string? LastName { get; set; }

    public string? UserName { get; set; }

    public string? Gender { get; set; }

    public string? Email { get; set; }

    public string? Locale { get; set; } = DeviceInformation.Get().LocaleCode;

    public string? Timezone { get; set; }

    public int? AgeMax { get; set; }

    public int? AgeMin { get; set; }

    public DateTime? Birthdate { get; set; }

    public string? City { get; set; }

    public string? State { get; set; }

    public string? Country { get; set; }

    public string? Zipcode { get; set; }

    public string? Ip { get; set; }

    public string? IpCountry { get; set; }

    public string? Phone { get; set; }

    public string? PictureURL { get; set; }

    public bool? EmailStatus { get; set; }

    public string? Education { get; set; }
}
