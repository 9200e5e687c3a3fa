using System.Numerics;
using Quarn.Qdk.Services.Storage;

namespace Spirefold;

/// <summary>Gives the model of the city what it needs of the running game.</summary>
internal sealed class CityHost(ModelRoot game) : ICityHost
{
    public PlayerBlob LocalBlob => game.LocalPlayerInfo.Blob;

    public ITimeContext Time => game.TimeContext;

    public Task<CommitResult> CommitAsync(Transaction transaction) => game.TransactionProcessor.CommitAsync(transaction);

    public bool IsCommitting => game.TransactionProcessor.IsBusy;

    public Task SynchronizeAsync() => game.TransactionProcessor.SynchronizeAsync();

    public async Task<int?> GetVisitLogLengthAsync(string cityId)
    {
        var log = VisitCity.GetVisitBlobId(game.LocalPlayerInfo.Pid.Value, cityId, Time.UtcNow);
        if (ClientPackages.InstanceOrNull is not { } packages)
        {
            // The game has ended meanwhile.
            return null;
        }

        return await packages.Storage.Service.GetBlob(log, BlobType.Append) switch
        {
            { IsSuccessful: true, Blob: var found } => found?.Blob?.Length ?? 0,
            { ErrorValue: StorageError.DoesNotExist } => 0,
            _ => null,
        };
    }

    /// <summary>The others ask for the score then: it has to be stored first.</summary>
    public async Task TellScoreChangedAsync()
    {
        await SynchronizeAsync();
        if (game.ChatManager.GetChat(ChatManager.kTempNotificationConversationId) is { } chat)
        {
            await chat.Tell("ScoreChange");
        }
    }

    public void After(TimeSpan delay, Action action) => GameComponent.Instance.After((float)delay.TotalSeconds, action);

    public void ClearRoutes() => game.RoutingSystem.ClearRoutes();

    public void ResetSimulation() => game.CitySim.Reset();

    public void RestartBuilding(TileCoordinates coord) => game.CitySim.Start(coord, tapped: true);

    public void CollectAccumulatedGold() => game.CitySim.CollectAccumulatedGold();

    public void SpawnNewHeroes() => game.CitySim.SpawnNewHeroes();

    public void NewHeroAdded(CitizenData hero) => game.CitySim.NewHeroAdded(hero);

    public void HeroUpdated(CitizenData hero) => game.CitySim.HeroUpdated(hero);

    public void WelcomePlayer(CityData city)
    {
        MotdDialogController.ShowIfEligible();
        MinigameController.CollectLeftovers(game.GameboardModel.CityId.Value!, city);
        VisitController.GiveLeftoverHearts();
        VisitController.OfferReturn(city);
        ContestResultsDialogController.Show();
    }

    public bool OfferOfflineCoins(string cityId) => CollectOfflineDialogController.TryShow(cityId);

    /// <summary>Behind the loading screen the player would miss it.</summary>
    public async Task ShowIncomeAsync(Dictionary<string, int> earned)
    {
        var isSeen = new TaskCompletionSource();
        using var watcher = new OneShotCallbackWhenTrue(GameComponent.Instance.DLCStartupComplete, isSeen.SetResult);
        await isSeen.Task;
        new DooberWorker(earned).Run(static _ => UIContext.Instance.DooberRoot, 0, 0, 0, null);
    }

    public void LookAt(TileCoordinates coord, float seconds) =>
        game.GameboardCameraSystem.LookAtMe(new Vector2(coord.x + 0.5f, coord.y + 0.5f), seconds);

    public string? PickPalette(ZoneType zone, int subType) => game.ColorPaletteManager.GetRandomPaletteByType(zone, subType)?.ProtoDataId;

    public void PlayRegionMusic() => game.GameSounds.PlayRegionMusic();

    public void PlaySound(RecordName<ProtoSound> sound) => SoundSystem.RaiseAudio(sound);
}
