using Quarn.Qdk.Services.Common;
using TransactionSystem.Hooks;

namespace Spirefold;

/// <summary>One of the game's own people who got a heart leaves one too, on the player's finest building. He finds it at home.</summary>
internal sealed class ReturnedHearts : ITransactionProcessorHook
{
    public Task PreProcessTransactionAsync(OperationContext context, Transaction transaction) => Task.CompletedTask;

    public Task PostProcessTransactionAsync(OperationContext context, Transaction transaction, TransactionResult result)
    {
        if (transaction is VisitCity { Actions: [var given, ..] } visit && result.ResultType == TransactionResultType.Success)
        {
            Answer(context, visit, given);
        }

        return Task.CompletedTask;
    }

    public Task PostHandleServerResultAsync(OperationContext context, Transaction transaction, TransactionResult serverResult) => Task.CompletedTask;

    private static void Answer(OperationContext context, VisitCity visit, VisitCityAction given)
    {
        var (database, blob) = context.OpenGame();
        if (ProtoNpcCity.OfPlayer(database, visit.HostPlayerId) is null || !blob.Cities.TryGetValue(GameboardModel.HomeCityId, out var home))
        {
            return;
        }

        var (player, services) = (context.TransactionContext.PrimaryPid.Value, context.TransactionContext.ServiceLocator);
        var finest = home.TileDict.Where(static t => t.Value.Offset == TileReference.O).MaxBy(t => ProtoBuilding.Find(database, t.Value.Id)?.CityScore).Key;
        var heart = new VisitCityAction { Coord = new TileCoordinates(finest), Data = given.Data };
        var answer = new VisitCity(player.Value, GameboardModel.HomeCityId, home.Salt, [heart], visit.VisitNum, visit.Timestamp);
        var log = VisitCity.GetVisitBlobId(player, GameboardModel.HomeCityId, visit.Timestamp);
        services.Storage?.Service.AppendToBlob(log, VisitLog.WriteEntry(answer, visit.HostPlayerId), VisitCity.kTTL).DiscardErrors();
    }
}
