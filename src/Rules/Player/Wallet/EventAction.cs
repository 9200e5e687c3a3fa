/*
 * Tells a listener what kind of currency change a CurrencyDataEvent reports.
 */
namespace Spirefold;

public enum EventAction
{
    NewCurrency = 0,
    IncreaseAmount = 1,
    DecreaseAmount = 2,
    LoadCurrencyData = 3,
    IncreaseMaxAmount = 4,
}
