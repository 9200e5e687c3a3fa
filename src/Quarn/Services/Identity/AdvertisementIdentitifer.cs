namespace Quarn.Qdk.Services.Identity;

/// <summary>The kinds of ids that devices have for advertisers.</summary>
public enum AdvertisementIdentitifer
{
    Idfa = 0,
    Idfv = 1,
    AndroidId = 2,
    GoogleAdvertisingId = 3,
}
