using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Qdk.Services.Common;

namespace Spirefold;

public sealed partial class ModelRoot
{
    private const int MinTransactions = 5;
    private const int MaxTransactions = 100;

    private TransactionContext CreateTransactionContext()
    {
        var expressions = new ProtoExpressionBaseEvalContext(null, null, null);
        TransactionExpressionFunctionRegistry.RegisterFunctions(expressions.FunctionTable);
        return new TransactionContext(
            LocalPlayerInfo.Pid,
            LocalPlayerInfo.DeviceId,
            clientPackages.ServicesCommon.Settings.QuarnAppId ?? "",
            ProtoDB,
            Patcher,
            expressions,
            clientPackages,
            ClientServerType.Client,
            TimeContext);
    }

    /// <summary>The way to the game server: the usual one, or where a developer has pointed this device.</summary>
    private ServiceClientEndpointCaller InitPVXServer()
    {
        var client = clientPackages.ServicesCommon.Client;
        if (!PellionOverrideHelper.IsServerOverrideActive())
        {
            return new ServiceClientEndpointCaller(client, GameEnvironment.Current.BaseEndpointUrl);
        }

        var target = new Uri(PellionOverrideHelper.GetServerOverrideValue());
        var (address, endpoint) = (target.GetLeftPart(UriPartial.Authority) + "/", target.Segments[^1].TrimEnd('/'));
        Log<ModelRoot>.Info("Pellion Server Override active! Service URL = {0} Endpoint Base = {1}", address, endpoint);
        return new ServiceClientEndpointCaller(new ServiceClientDecorator(client, client.Settings with { QuarnServiceUrl = address }), endpoint);
    }

    private int GetMaxTransactions() => Math.Clamp((int)ProtoDB.GetSetting(Settings.MaxTxns), MinTransactions, MaxTransactions);

    private void HandleProtoDBChanged(object? sender, EventArgs args)
    {
        if (ProtoDB.IsLoaded.Value)
        {
            TransactionProcessor.Batcher.MaxTransactionsPerBatch = GetMaxTransactions();
        }
    }

    /// <summary>The player's experiments change the game data. Without any, it is as it was delivered.</summary>
    private void ApplyVariants(string? value)
    {
        Log<ModelRoot>.Info("Applying experiments: {0}", value);
        if (string.IsNullOrEmpty(value))
        {
            ProtoDB.RestoreOriginalOverrideValues();
            return;
        }

        try
        {
            ProtoDB.ApplyOverrides((Dictionary<string, object?>)Json.Deserialize(value)!);
        }
        catch (Exception exception)
        {
            Log<ModelRoot>.Error("Failed to apply experiment variants: {0}", exception);
        }
    }

    private void NoteTimePlayed(object? sender, ObservableDictionary<long, DateTimeOffset>.ModifiedEventArgs args) =>
        EngineTimeContext.Instance.GoOnFrom(LocalPlayerInfo.Blob.MostRecentTransactionMap.Values.DefaultIfEmpty().Max());

    private void DeviceId_ChangedValue(object? sender, Observable<long>.ModifiedEventArgs args)
    {
        if (args.OldValue != 0 && args.NewValue != 0 && args.OldValue != args.NewValue && !clientPackages.IsChangingAccount)
        {
            Log<ModelRoot>.Error("DeviceId Changed unexpectedly from {0} to {1}!", args.OldValue, args.NewValue);
        }
    }
}
