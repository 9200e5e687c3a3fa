using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Asks the server which variants of experiments the player was put into by hand.</summary>
[ProtoContract]
public sealed partial class CheatGetOxaExperimentAssignments : Transaction
{
    public override async Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        context.TransactionContext.EnsureCheatsAllowedOrThrow();
        context.TransactionContext.EnsureProtoDBIsLoadedOrThrow();
        var result = new GetOxaExperimentAssignmentListTransactionResult();
        var (transactionContext, server) = (context.TransactionContext, context.TransactionContext.ServiceLocator as IServerPackages);
        if (transactionContext.ClientServer == ClientServerType.Server && server is not null)
        {
            var assignments = await server.OxaAdminService
                .GetWhitelistAssignments(server.OxaEnvironment, transactionContext.QuarnAppId, transactionContext.PrimaryPid.Value);
            result.Assignments = [.. assignments.Select(a => new ExperimentAssignmentInfo
            {
                ExperimentName = ExperimentNames.ToOwn(a.ExperimentName, transactionContext.QuarnAppId),
                VariantName = a.VariantName,
                WasWhiteList = a.WasWhiteList,
                AllVariants = a.AllVariants,
            })];
        }

        return result;
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => ProgressLossInfo.DevCheat;

    public override string ToString() => new TransactionStringBuilder(this).ToString();
}
