/*
 * Assigns the player to an experiment variant through the experiment service's whitelist. Only the
 * server makes the call; the client checks the same conditions and reports success without
 * changing anything. Nothing is written to the saved game, so no blob is loaded or marked dirty.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Puts the player into a variant of an experiment.</summary>
[ProtoContract]
public sealed partial class CheatUpdateOxaExperimentAssignment : Transaction
{
    public CheatUpdateOxaExperimentAssignment()
    {
    }

    public CheatUpdateOxaExperimentAssignment(string? experimentName, string? variant) => (ExperimentName, Variant) = (experimentName, variant);

    [ProtoMember(1)] public string? ExperimentName { get; set; }
    [ProtoMember(2)] public string? Variant { get; set; }

    public override async Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        context.TransactionContext.EnsureCheatsAllowedOrThrow();
        context.TransactionContext.EnsureProtoDBIsLoadedOrThrow();
        var transactionContext = context.TransactionContext;
        // Both conditions are needed: the admin service is reached through IServerPackages, and a
        // locator of another type skips the update but still succeeds.
        if (transactionContext.ClientServer == ClientServerType.Server && transactionContext.ServiceLocator is IServerPackages server)
        {
            var appId = transactionContext.QuarnAppId;
            // The name is translated for this app first. Awaiting the call means that its failure
            // surfaces here, before success is returned.
            await server.OxaAdminService.UpdateWhitelistAssignment(
                server.OxaEnvironment, appId, transactionContext.PrimaryPid.Value, ExperimentNames.ToOwn(ExperimentName, appId), Variant);
        }

        return new TransactionResult(TransactionResultType.Success);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => ProgressLossInfo.DevCheat;

    public override string ToString() => new TransactionStringBuilder(this).Append(ExperimentName).Append(Variant).ToString();
}
