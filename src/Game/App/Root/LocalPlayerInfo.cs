using Quarn.Qdk.Services.Common;

namespace Spirefold;

/// <summary>The local player: the one saved game that all transactions change, and the ids, which a login sets.</summary>
public sealed class LocalPlayerInfo : IDisposable
{
    private readonly ClientPackages clientPackages;
    private bool isDisposed;

    public LocalPlayerInfo(Observable<Pid> pid, Observable<long> deviceId, IProtoDatabase protodb, IPatcher? patcher, ClientPackages clientPackages)
    {
        ArgumentNullException.ThrowIfNull(clientPackages);
        ArgumentNullException.ThrowIfNull(pid);
        ArgumentNullException.ThrowIfNull(deviceId);
        (Pid, DeviceId, this.clientPackages) = (pid, deviceId, clientPackages);
        Blob = new PlayerBlob(protodb, patcher);
        clientPackages.LoggedIn.Changed += FollowBlob;
    }

    public static LocalPlayerInfo Instance => ModelRoot.Instance.LocalPlayerInfo;

    /// <summary>Never replaced: what is loaded or comes from the server is copied into it.</summary>
    public PlayerBlob Blob { get; }

    public Observable<Pid> Pid { get; }

    public Observable<long> DeviceId { get; }

    /// <summary>The saved game has been loaded anew since a login.</summary>
    public Observable<bool> IsLoaded { get; } = new(false);

    public bool IsLocalPlayer(Pid? playerId) => playerId == Pid.Value;

    public void Dispose()
    {
        if (!isDisposed)
        {
            isDisposed = true;
            Blob.LoadState.Changed -= OnBlobLoaded;
            Blob.Dispose();
            clientPackages.LoggedIn.Changed -= FollowBlob;
        }
    }

    private void FollowBlob(object? sender, EventArgs? args)
    {
        if (clientPackages.LoggedIn.Value)
        {
            Blob.LoadState.Changed -= OnBlobLoaded;
            Blob.LoadState.Changed += OnBlobLoaded;
        }
    }

    private void OnBlobLoaded(object? sender, EventArgs? args) => IsLoaded.Value |= Blob.LoadState.Value != BlobLoadState.NotLoaded;
}
