namespace Spirefold;

/// <summary>Reminds players of their city while they are away.</summary>
public class NotificationManager<T> : IDisposable
    where T : struct, Enum
{
    private readonly ModelRoot modelRoot;

    public NotificationManager(ModelRoot modelRoot)
    {
        ArgumentNullException.ThrowIfNull(modelRoot);
        this.modelRoot = modelRoot;
    }

    protected IProtoDatabase ProtoDB => modelRoot.ProtoDB;

    public void OnApplicationPause(bool pause) => GameSounds.HandleGamePause(pause);

    public void HandleGameLoaded()
    {
    }

    public void Dispose() => GC.SuppressFinalize(this);
}
