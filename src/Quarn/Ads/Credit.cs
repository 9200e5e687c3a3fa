/*
 * Represents credits that live in the native library and are named by hash code. A message to
 * OnCreditAvailable finds or creates the credit, fills in its texts and raises CreditAvailable.
 * Validate then stores the handlers, puts the credit in Awaiting and asks the library. OnValidated
 * takes it out again and calls the success handlers with a Reward, or the failure handlers with a
 * code and a message. Dispose has the native credit destroyed and drops the object from both
 * collections.
 */
using Spirefold.Engine;
using NativeHandle = Quarn.Ads.NativeInterface.NativeHandle;

namespace Quarn.Ads;

/// <summary>
/// What a player has earned by watching. The order is: <see cref="CreditAvailable"/>, <see cref="Validate"/>, grant the reward,
/// <see cref="NotifyGranted"/>.
/// </summary>
public sealed class Credit : IDisposable
{
    private static readonly PerHost<WeakReferenceMap<Credit>> ExistingCredits = new(static () => new WeakReferenceMap<Credit>());
    private static readonly PerHost<Action<Credit>?> Available = new();

    /// <summary>Their answers are on the way. Nobody else need keep them until then.</summary>
    private static readonly PerHost<HashSet<Credit>> Awaiting = new(static () => []);

    private bool disposed;

    private Credit(NativeHandle handle) => Handle = handle;

    public static event Action<Credit>? CreditAvailable
    {
        add => Available.Value += value;
        remove => Available.Value -= value;
    }

    /// <summary>Stands for a credit that the supplier doesn't know.</summary>
    public static Credit NoCredit { get; } = new(NativeHandle.Zero);

    public NativeHandle Handle { get; }

    public string? ImpressionId { get; private set; }

    public string? ProviderPayload { get; private set; }

    public string? ProviderPayloadSignature { get; private set; }

    public string? RewardClaim { get; private set; }

    public string? RewardClaimSignature { get; private set; }

    private Action<Reward>? ValidationSuccess { get; set; }

    private Action<string, string>? ValidationFailure { get; set; }

    public static Credit FindOrCreateCredit(NativeHandle handle)
    {
        // The operator compares native objects, so a handle with a hash but no object also ends
        // here: if the library answers null for hash 42, the result is NoCredit.
        if (handle == NativeHandle.Zero)
        {
            return NoCredit;
        }

        if (ExistingCredits.Value.Get(handle) is { } known)
        {
            return known;
        }

        var credit = new Credit(handle);
        ExistingCredits.Value.Add(handle, credit);
        return credit;
    }

    /// <summary>Calls one of the two, once.</summary>
    /// <param name="validationFailure">Gets the supplier's code and message.</param>
    public void Validate(Action<Reward>? validationSuccess, Action<string, string>? validationFailure)
    {
        // Handlers add up: if Validate is called twice before an answer, the first answer runs
        // those of both calls.
        ValidationSuccess += validationSuccess;
        ValidationFailure += validationFailure;
        if (Handle.NativeObject is { } credit)
        {
            // Added before the call, so that the credit is already kept if the answer comes at
            // once.
            Awaiting.Value.Add(this);
            NativeInterface.Call("validateCredit", NativeBridge.Activity, credit);
        }
    }

    public void NotifyGranted() => NativeInterface.CallFor(Handle, "notifyCreditProcessed");

    public void Dispose()
    {
        // NoCredit is shared, so disposing of it does nothing.
        if (!disposed && Handle != NativeHandle.Zero)
        {
            disposed = true;
            Awaiting.Value.Remove(this);
            NativeInterface.CallFor(Handle, "destroyCredit");
            ExistingCredits.Value.Remove(Handle);
        }
    }

    internal static void OnCreditAvailable(string message)
    {
        // At least six parts, divided by colons, are needed. A shorter message, or one whose first
        // part is no number, is dropped.
        if (message.Split(':') is not [var hash, var impression, var payload, var payloadSignature, var claim, var claimSignature, ..]
            || FindByMessage(hash) is not { } credit)
        {
            return;
        }

        credit.ImpressionId = impression;
        credit.ProviderPayload = payload;
        credit.ProviderPayloadSignature = payloadSignature;
        credit.RewardClaim = claim;
        credit.RewardClaimSignature = claimSignature;
        Available.Value?.Invoke(credit);
    }

    /// <summary>Both handlers go with the answer: a second one has nobody to tell.</summary>
    internal static void OnValidated(string message, bool isValid)
    {
        if (message.Split(',') is not [var hash, var answer, ..] || FindByMessage(hash) is not { } credit)
        {
            return;
        }

        Awaiting.Value.Remove(credit);
        // Both are cleared before either runs, so a handler can call Validate again without losing
        // the handlers it passes.
        var (succeeded, failed) = (credit.ValidationSuccess, credit.ValidationFailure);
        (credit.ValidationSuccess, credit.ValidationFailure) = (null, null);
        if (isValid)
        {
            succeeded?.Invoke(Reward.FindByMessage(answer));
            return;
        }

        var parts = answer.Split('-');
        // "E7-No network" gives "E7" and "No network"; "E7" alone gives an empty message. An
        // answer of fewer than two characters gives "Unknown" and "System error".
        failed?.Invoke(answer.Length < 2 ? "Unknown" : parts[0], answer.Length < 2 ? "System error" : parts.ElementAtOrDefault(1) ?? "");
    }

    private static Credit? FindByMessage(string hash) => NativeHandle.Fetch(hash, "getCreditFromMap") is { } handle ? FindOrCreateCredit(handle) : null;
}
