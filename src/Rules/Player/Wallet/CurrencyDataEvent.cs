/*
 * Carries one currency's free, paid and maximum amounts from both sides of a change to the
 * listeners of the wallet's Changed event. The values are fixed at construction.
 */
namespace Spirefold;

/// <summary>A change of one currency, with its amounts before and after.</summary>
public sealed class CurrencyDataEvent(
    EventAction action,
    ProtoCurrency currency,
    int freeAmountBefore,
    int freeAmountAfter,
    int paidAmountBefore,
    int paidAmountAfter,
    int maxAmountBefore,
    int maxAmountAfter,
    CurrencyChangeFields? changeFields) : EventArgs
{
    public EventAction Action { get; } = action;

    public ProtoCurrency Currency { get; } = currency;

    public int FreeAmountBefore { get; } = freeAmountBefore;

    public int FreeAmountAfter { get; } = freeAmountAfter;

    public int PaidAmountBefore { get; } = paidAmountBefore;

    public int PaidAmountAfter { get; } = paidAmountAfter;

    public int MaxAmountBefore { get; } = maxAmountBefore;

    public int MaxAmountAfter { get; } = maxAmountAfter;

    /// <summary>
    /// May be null, so a listener has to check it before reading the details.
    /// </summary>
    public CurrencyChangeFields? ChangeFields { get; } = changeFields;

    /// <summary>
    /// Free and paid money count together: 30 free and 5 paid give 35.
    /// </summary>
    public int AmountBefore => FreeAmountBefore + PaidAmountBefore;

    public int AmountAfter => FreeAmountAfter + PaidAmountAfter;
}
