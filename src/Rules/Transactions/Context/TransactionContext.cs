using Quarn.Qdk.Services.Common;

namespace TransactionSystem;

/// <summary>Where transactions run, for whom, and on which game data. It lives as long as the program.</summary>
public sealed class TransactionContext : IDisposable
{
    private bool isDisposed;

    public TransactionContext(
        Observable<Pid> primaryPid,
        Observable<long> deviceId,
        string appId,
        IProtoDatabase protoDB,
        IPatcher? patcher,
        ProtoExpressionBaseEvalContext protoExpressionEvalContext,
        IServiceLocator serviceLocator,
        ClientServerType clientServerType,
        ITimeContext timeContext)
    {
        ArgumentNullException.ThrowIfNull(primaryPid);
        ArgumentNullException.ThrowIfNull(deviceId);
        ArgumentNullException.ThrowIfNull(appId);
        ArgumentNullException.ThrowIfNull(protoDB);
        ArgumentNullException.ThrowIfNull(protoExpressionEvalContext);
        ArgumentNullException.ThrowIfNull(serviceLocator);
        ArgumentNullException.ThrowIfNull(timeContext);
        PrimaryPid = primaryPid;
        DeviceId = deviceId;
        QuarnAppId = appId;
        ProtoDB = protoDB;
        Patcher = patcher;
        ProtoExpressionEvalContext = protoExpressionEvalContext;
        ServiceLocator = serviceLocator;
        ClientServer = clientServerType;
        TimeContext = timeContext;
        PlayerNameBlacklist = new SplitProtoSetting(protoDB, Settings.BlacklistedPlayerNames);
    }

    public ClientServerType ClientServer { get; }

    /// <summary>Never set on the device.</summary>
    public bool AllowCheats { get; init; }

    public string QuarnAppId { get; }

    public Observable<Pid> PrimaryPid { get; }

    /// <summary>0 until one is known.</summary>
    public Observable<long> DeviceId { get; }

    public IProtoDatabase ProtoDB { get; }

    /// <summary>Adjusts what earlier versions stored.</summary>
    public IPatcher? Patcher { get; }

    /// <summary>Shared by the transactions that evaluate expressions of the game data.</summary>
    public ProtoExpressionBaseEvalContext ProtoExpressionEvalContext { get; }

    public IServiceLocator ServiceLocator { get; }

    /// <summary>Words that no player's name may contain.</summary>
    public SplitProtoSetting PlayerNameBlacklist { get; }

    public ITimeContext TimeContext { get; }

    public void EnsureProtoDBIsLoadedOrThrow()
    {
        if (!ProtoDB.IsLoaded.Value)
        {
            throw new TransactionResultException(TransactionResultType.ProtoDBNotLoaded);
        }
    }

    public void EnsureCheatsAllowedOrThrow()
    {
        if (!AllowCheats)
        {
            throw new TransactionResultException(TransactionResultType.CheatsNotAllowed);
        }
    }

    /// <summary>For transactions that evaluate expressions: gives those the player and the game data.</summary>
    public void RequestProtoExpressions(OperationContext context)
    {
        ObjectDisposedException.ThrowIf(isDisposed, this);
        if (ProtoExpressionEvalContext.PlayerBlob is null)
        {
            context.BlobContext.RequestPrimaryPlayerBlob();
            ProtoExpressionEvalContext.PlayerBlob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
        }

        ProtoExpressionEvalContext.ProtoDB ??= ProtoDB;
    }

    public void Dispose()
    {
        if (!isDisposed)
        {
            isDisposed = true;
            PlayerNameBlacklist.Dispose();
        }
    }
}
