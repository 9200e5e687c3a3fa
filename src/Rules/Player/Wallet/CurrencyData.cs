/*
 * Holds the free and the paid amount of one currency and the player's own raised maximum. The
 * amounts can't be read or changed through the public methods until starting data, loaded data or
 * another copy's event has set them. Changes are made first and then told through Raise, with the
 * values before and after. The maximum limits only what IncrementFreeAmount adds, though paid
 * money takes up room under it.
 */
namespace Spirefold;

/// <summary>
/// What the player has of one currency. What was bought is kept apart from what was earned: it is spent first, and no
/// maximum cuts it.
/// </summary>
public sealed class CurrencyData(PlayerBlob? player, Action<CurrencyDataEvent> eventEmitter, ProtoCurrency currency)
{
    private int paidAmount;
    private int freeAmount;
    /// <summary>
    /// Stays 0 until raised or loaded. The limit in force is the larger of this and
    /// Currency.MaxAmount.
    /// </summary>
    private int adjustedMaxAmount;
    /// <summary>
    /// Guards the amounts: RequireData throws while it is false.
    /// </summary>
    private bool dataLoaded;
    /// <summary>
    /// True once an event has told of a free gain that didn't fit, so repeats stay quiet. The next
    /// free gain that goes through the room check clears it.
    /// </summary>
    private bool loggedCapValue;

    /// <summary>Follows the wallet's event.</summary>
    public event Action<CurrencyDataEvent>? Changed;

    /// <summary>Whose money it is. A copy that is shown may come to show another player's.</summary>
    public PlayerBlob? Player { get; set; } = player;

    public ProtoCurrency Currency { get; } = currency;

    public string CurrencyId => Currency.id;

    // What events call the maximum: the record's own value where there is none.
    private int EventMaxAmount => GetMaxAmount() ?? Currency.MaxAmount;

    public void SetStartingData()
    {
        // Kept for the event, which needs both sides of the change after the fields are
        // overwritten.
        var (freeBefore, paidBefore) = (freeAmount, paidAmount);
        (freeAmount, paidAmount, dataLoaded) = (Currency.StartingFreeAmount, 0, true);
        Raise(new CurrencyDataEvent(
            EventAction.NewCurrency,
            Currency,
            freeBefore,
            freeAmount,
            paidBefore,
            paidAmount,
            Currency.MaxAmount,
            Math.Max(Currency.MaxAmount, adjustedMaxAmount),
            new CurrencyChangeFields { Action = CurrencyChangeFields.ActionGameGrant, SourceType = "starting_amount" }));
    }

    public void LoadData(int free, int paid, int adjustedMax)
    {
        // All fields are set before any listener hears, so none can read a half-loaded currency.
        SetData(free, paid, adjustedMax);
        TellLoaded();
    }

    /// <summary>Tells no listener: <see cref="TellLoaded"/> does.</summary>
    internal void SetData(int free, int paid, int adjustedMax) =>
        (freeAmount, paidAmount, adjustedMaxAmount, dataLoaded) = (free, paid, adjustedMax, true);

    /// <summary>
    /// Before and after are equal because loading is no gain. Being separate from SetData, it lets
    /// a caller fill several currencies before the first listener is told.
    /// </summary>
    internal void TellLoaded() => Raise(new CurrencyDataEvent(
        EventAction.LoadCurrencyData, Currency, freeAmount, freeAmount, paidAmount, paidAmount, Currency.MaxAmount, Math.Max(Currency.MaxAmount, adjustedMaxAmount), null));

    /// <summary>Follows another copy of the currency.</summary>
    public void LoadDataFromEvent(CurrencyDataEvent source, bool bubbleEvent)
    {
        (freeAmount, paidAmount, dataLoaded) = (source.FreeAmountAfter, source.PaidAmountAfter, true);
        // The event carries the limit in force, so only a value above the record's own is a raised
        // one. With a record of 100, 150 is kept as 150, but 100 is stored as 0.
        adjustedMaxAmount = source.MaxAmountAfter > Currency.MaxAmount ? source.MaxAmountAfter : 0;
        if (bubbleEvent)
        {
            // The source event is passed on unchanged, so its values before the change are those
            // of the other copy.
            Raise(source);
        }
    }

    public void IncrementAmount(bool isPaid, int amount, CurrencyChangeFields? changeFields, bool ignoreMax)
    {
        // ignoreMax matters only for free money, since paid money is never limited.
        if (isPaid)
        {
            IncrementPaidAmount(amount, changeFields);
        }
        else
        {
            IncrementFreeAmount(amount, changeFields, ignoreMax);
        }
    }

    public void IncrementPaidAmount(int amount, CurrencyChangeFields? changeFields)
    {
        CheckAmount(amount, "Attempting to increase paid currency by negative amount");
        // A zero amount changes nothing and raises no event.
        if (amount != 0)
        {
            var before = paidAmount;
            paidAmount += amount;
            RaiseAmount(EventAction.IncreaseAmount, freeAmount, before, changeFields);
        }
    }

    /// <summary>Gives as much as the maximum leaves room for. The first time nothing fits, one event still says so.</summary>
    public void IncrementFreeAmount(int amount, CurrencyChangeFields? changeFields, bool ignoreMax)
    {
        CheckAmount(amount, "Attempting to increase free currency by negative amount");
        if (amount == 0)
        {
            return;
        }

        var before = freeAmount;
        // Paid money counts against the room: with a maximum of 100, 70 free and 20 paid, the room
        // is 10, so a gain of 25 adds 10. Null means no limit, either because the caller ignores
        // it or because there is none.
        var room = ignoreMax ? null : GetMaxAmount() - (freeAmount + paidAmount);
        // Paid money can push the total over the maximum and make the room negative. Without this
        // test Math.Min would then take free money away.
        if (room is null or >= 1)
        {
            freeAmount += Math.Min(room ?? amount, amount);
            loggedCapValue = false;
        }

        // Nothing was added and that has already been told, so this attempt stays silent.
        if (freeAmount == before && loggedCapValue)
        {
            return;
        }

        // Set before raising, so a listener that tries again at once finds the flag in its new
        // state.
        loggedCapValue = freeAmount == before;
        RaiseAmount(EventAction.IncreaseAmount, before, paidAmount, changeFields);
    }

    public void DecrementAmount(int amount, CurrencyChangeFields? changeFields)
    {
        CheckAmount(amount, "Attempting to decrease currency by negative amount");
        if (amount == 0)
        {
            return;
        }

        // Checked before either amount is touched, so a refused payment leaves both as they were.
        if (GetAmount() < amount)
        {
            throw new InvalidOperationException("Attempting to decrease currency by more than available");
        }

        var (freeBefore, paidBefore) = (freeAmount, paidAmount);
        // Paid money goes first: paying 40 out of 30 paid and 50 free leaves 0 paid and 40 free.
        // Math.Max keeps a negative paid amount from being drawn on, and the whole sum then comes
        // from free money.
        var fromPaid = Math.Min(amount, Math.Max(0, paidAmount));
        paidAmount -= fromPaid;
        freeAmount -= amount - fromPaid;
        RaiseAmount(EventAction.DecreaseAmount, freeBefore, paidBefore, changeFields);
    }

    /// <summary>A lower maximum takes nothing away.</summary>
    public void SetMaxAmount(int maxAmount, CurrencyChangeFields? changeFields)
    {
        // Compares with the raised maximum alone, not with the limit in force.
        if (maxAmount == adjustedMaxAmount)
        {
            return;
        }

        // Has to be taken before the assignment. A new value below Currency.MaxAmount is stored
        // but leaves the limit in force at the record's own.
        var before = EventMaxAmount;
        adjustedMaxAmount = maxAmount;
        Raise(new CurrencyDataEvent(
            EventAction.IncreaseMaxAmount, Currency, freeAmount, freeAmount, paidAmount, paidAmount, before, EventMaxAmount, changeFields));
    }

    /// <summary>Only ever raises it.</summary>
    public void AdjustMaxAmount(int maxAmount, CurrencyChangeFields? changeFields) =>
        SetMaxAmount(Math.Max(adjustedMaxAmount, maxAmount), changeFields);

    /// <summary>Null when nothing limits the currency.</summary>
    public int? GetMaxAmount() => Player is not null && HasMax() ? Math.Max(Currency.MaxAmount, adjustedMaxAmount) : null;

    /// <summary>So many percents of all that the player can hold; 0 when nothing limits the currency.</summary>
    public int GetShare(int percents) => (int)((long)percents * (GetMaxAmount() ?? 0) / 100);

    /// <summary>
    /// GetFreeAmount makes the check for loaded data, so the paid field can be read directly.
    /// </summary>
    public int GetAmount() => GetFreeAmount() + paidAmount;

    public int GetFreeAmount()
    {
        RequireData();
        return freeAmount;
    }

    public int GetPaidAmount()
    {
        RequireData();
        return paidAmount;
    }

    /// <summary>
    /// Gives the raw raised value, which is 0 if it was never raised; GetMaxAmount gives the limit
    /// in force.
    /// </summary>
    public int GetAdjustedMaxAmount()
    {
        RequireData();
        return adjustedMaxAmount;
    }

    /// <summary>
    /// The long parameter lets a price beyond the range of int be compared without overflow.
    /// </summary>
    public bool CanDeduct(long amount) => GetAmount() >= amount;

    /// <summary>
    /// Only the record decides: with a MaxAmount of 0 a raised maximum has no effect.
    /// </summary>
    public bool HasMax() => Currency.MaxAmount > 0;

    public bool IsUnlocked() => GrantHelper.IsFeatureUnlocked(Player, Currency.UnlockFeature);

    /// <summary>
    /// Missing data is reported before a negative amount. Zero passes, and the callers return early
    /// on it.
    /// </summary>
    private void CheckAmount(int amount, string messageIfNegative)
    {
        RequireData();
        if (amount < 0)
        {
            throw new InvalidOperationException(messageIfNegative);
        }
    }

    private void RequireData()
    {
        if (!dataLoaded)
        {
            throw new InvalidOperationException("Attempting to interact with currency before loading data");
        }
    }

    /// <summary>
    /// Takes the old amounts from the caller and the new ones from the fields, so it must run after
    /// the change. The maximum is the same on both sides.
    /// </summary>
    private void RaiseAmount(EventAction action, int freeBefore, int paidBefore, CurrencyChangeFields? changeFields) => Raise(
        new CurrencyDataEvent(
            action, Currency, freeBefore, freeAmount, paidBefore, paidAmount, EventMaxAmount, EventMaxAmount, changeFields));

    /// <summary>
    /// The emitter hears before this currency's own listeners, and an exception from it keeps them
    /// from hearing at all.
    /// </summary>
    private void Raise(CurrencyDataEvent currencyEvent)
    {
        eventEmitter(currencyEvent);
        Changed?.Raise(currencyEvent);
    }
}
