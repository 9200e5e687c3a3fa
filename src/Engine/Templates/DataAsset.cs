namespace Spirefold.Engine;

/// <summary>Data of the game that is shared by name: a class derived from this, with authored members.</summary>
public abstract class DataAsset : EngineObject;
