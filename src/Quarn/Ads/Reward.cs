/*
 * Wraps a reward held by the native library. Credit.OnValidated gets one through FindByMessage,
 * which fetches the native object by its hash code and has FindOrCreateReward return the known
 * wrapper or make one. The texts aren't stored: each property asks the library when it is read.
 */
using Spirefold.Engine;
using NativeHandle = Quarn.Ads.NativeInterface.NativeHandle;

namespace Quarn.Ads;

/// <summary>What a rewarded advertisement grants, and a signature by which a server can check it.</summary>
public sealed class Reward : IDisposable
{
    private static readonly PerHost<WeakReferenceMap<Reward>> ExistingRewards = new(static () => new WeakReferenceMap<Reward>());

    private bool disposed;

    private Reward(NativeHandle handle) => Handle = handle;

    /// <summary>Stands for a reward that the supplier doesn't know.</summary>
    public static Reward NoReward { get; } = new(NativeHandle.Zero);

    public NativeHandle Handle { get; }

    public string? Type => Ask("getRewardType");

    public string? Value => Ask("getRewardValue");

    public string? Validity => Ask("getValidity");

    public string? ValiditySignature => Ask("getValiditySignature");

    public static Reward FindOrCreateReward(NativeHandle handle)
    {
        // True also for a handle with a hash but no object, which Fetch returns when the library
        // answers null.
        if (handle == NativeHandle.Zero)
        {
            return NoReward;
        }

        if (ExistingRewards.Value.Get(handle) is { } known)
        {
            return known;
        }

        var reward = new Reward(handle);
        ExistingRewards.Value.Add(handle, reward);
        return reward;
    }

    public void Dispose()
    {
        // NoReward is shared and has nothing to destroy, so it is passed over.
        if (!disposed && Handle != NativeHandle.Zero)
        {
            disposed = true;
            NativeInterface.CallFor(Handle, "destroyReward");
            ExistingRewards.Value.Remove(Handle);
        }
    }

    /// <summary>
    /// Doesn't answer null: text that is no number gives NoReward too.
    /// </summary>
    internal static Reward FindByMessage(string hash) =>
        NativeHandle.Fetch(hash, "getRewardFromMap") is { } handle ? FindOrCreateReward(handle) : NoReward;

    private string? Ask(string method) => NativeInterface.CallFor<string>(Handle, method);
}
