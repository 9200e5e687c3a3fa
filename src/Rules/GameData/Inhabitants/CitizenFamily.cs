namespace Spirefold;

public enum CitizenFamily
{
    MONEY = 0,
    TRADE = 1,
    RECREATION = 2,
    SAFETY = 3,
    CULTURE = 4,
    INDUSTRY = 5,
}
