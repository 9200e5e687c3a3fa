namespace Spirefold;

/// <summary>Begins the lessons of the game data when their time has come.</summary>
public sealed class FTUESystem(IProtoDatabase protoDB) : IDisposable
{
    public IProtoDatabase ProtoDB { get; } = protoDB;

    public bool Running { get; set; }

    public void Dispose() => Running = false;
}
