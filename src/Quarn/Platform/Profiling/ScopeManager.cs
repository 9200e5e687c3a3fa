using System.Reflection;

namespace Quarn.Core.Util.Profiling;

/// <summary>Records transfers: in total, for each file or URL, and for each place in code. Any thread may report.</summary>
public abstract class ScopeManager : IDisposable
{
    private readonly Lock accessLock = new();
    private readonly ThreadLocal<string?> currentScopeUid = new();
    private readonly ProfilerWording wording;
    private ProfilerState profilerState = new();

    private protected ScopeManager(ProfilerWording wording)
    {
        this.wording = wording;
    }

    /// <summary>The scope that the calling thread is in, or null.</summary>
    public string? CurrentScopeUid => currentScopeUid.Value;

    public bool IsDisposed { get; private set; }

    public static string GetMethodId(MethodBase methodBase) => $"{methodBase.ReflectedType?.Name}/{methodBase}";

    public void OnScopeBegin(string scopeName, string scopeUid)
    {
        lock (accessLock)
        {
            if (!profilerState.UsedScopeInfos.TryGetValue(scopeUid, out var scope))
            {
                profilerState.UsedScopeInfos[scopeUid] = scope = new ScopeInfo(scopeName);
            }

            scope.NumberOfCalls++;
        }

        currentScopeUid.Value = scopeUid;
    }

    public void OnScopeEnd(string? previousScopeUid) => currentScopeUid.Value = previousScopeUid;

    public void RegisterInputTransfer(string? name, ulong dataSize, MethodBase methodBase) =>
        Register(name, methodBase, info => info.AddInput(dataSize));

    public void RegisterOutputTransfer(string? name, ulong dataSize, MethodBase methodBase) =>
        Register(name, methodBase, info => info.AddOutput(dataSize));

    public void Reset()
    {
        lock (accessLock)
        {
            profilerState.Reset();
        }
    }

    public ProfilerState SaveState()
    {
        lock (accessLock)
        {
            return new ProfilerState(profilerState);
        }
    }

    public void SetState(ProfilerState state)
    {
        lock (accessLock)
        {
            profilerState = new ProfilerState(state);
        }
    }

    public void Dispose()
    {
        IsDisposed = true;
        GC.SuppressFinalize(this);
    }

    /// <summary>The result goes on counting with the profiler.</summary>
    public ProfilingResult GetProfilingResult()
    {
        lock (accessLock)
        {
            var result = new ProfilingResult(wording, profilerState.TotalTransferInfo);
            result.ScopeInfos.AddRange(profilerState.UsedScopeInfos.Values.Where(scope => scope.TransferInfo.IsTransferDetected));
            foreach (var (name, info) in profilerState.TransferInfos)
            {
                result.TransferInfos.Add(name, info);
            }

            return result;
        }
    }

    /// <summary>What the transfers of one file or URL are counted under; null when they can't be.</summary>
    protected abstract string? GetId(string? name);

    private void Register(string? name, MethodBase methodBase, Action<TransferInfo> count)
    {
        if (GetId(name) is not { } id)
        {
            return;
        }

        var caller = GetMethodId(methodBase);
        lock (accessLock)
        {
            count(profilerState.TotalTransferInfo);
            if (CurrentScopeUid is { } uid && profilerState.UsedScopeInfos.TryGetValue(uid, out var scope))
            {
                Count(scope.TransferInfo);
            }

            if (!profilerState.TransferInfos.TryGetValue(id, out var info))
            {
                profilerState.TransferInfos[id] = info = new TransferInfo();
            }

            Count(info);
        }

        void Count(TransferInfo info)
        {
            count(info);
            info.AddTransferCaller(caller);
        }
    }
}
