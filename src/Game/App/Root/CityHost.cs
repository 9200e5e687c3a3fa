namespace Spirefold;

/// <summary>Gives the model of the city what it needs of the running game.</summary>
internal sealed class CityHost(ModelRoot game) : ICityHost
{
    public PlayerBlob LocalBlob => game.LocalPlayerInfo.Blob;

    public ITimeContext Time => game.TimeContext;

    public Task<CommitResult> CommitAsync(Transaction transaction) => game.TransactionProcessor.CommitAsync(transaction);

    public Task SynchronizeAsync() => game.TransactionProcessor.SynchronizeAsync();

    public void After(TimeSpan delay, Action action) => GameComponent.Instance.After((float)delay.TotalSeconds, action);

    public void ClearRoutes() => game.RoutingSystem.ClearRoutes();

    public void PlayRegionMusic() => game.GameSounds.PlayRegionMusic();

    public void PlaySound(RecordName<ProtoSound> sound) => SoundSystem.RaiseAudio(sound);
}
