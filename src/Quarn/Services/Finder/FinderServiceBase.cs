namespace Quarn.Qdk.Services.Finder;

/// <summary>Searches documents that the game indexes. The game stores none there.</summary>
public abstract class FinderServiceBase;
