namespace Spirefold;

/// <summary>Begins the lessons of the game data when their time has come.</summary>
public sealed class FTUESystem(IProtoDatabase protoDB) : IDisposable
{
    /// <summary>The player knows the first lessons, and passes them over.</summary>
    public event Action? OnFTUESkipped;

    public IProtoDatabase ProtoDB { get; } = protoDB;

    public bool Running { get; set; }

    public void SkipFTUE() => OnFTUESkipped?.Invoke();

    public void Dispose() => Running = false;
}
