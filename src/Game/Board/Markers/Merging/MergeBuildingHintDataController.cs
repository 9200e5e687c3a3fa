namespace Spirefold;

/// <summary>This building could merge now.</summary>
public sealed class MergeBuildingHintDataController : NoteDataController;
