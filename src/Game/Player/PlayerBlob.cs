namespace Spirefold;

/// <summary>The saved game of one player.</summary>
public partial class PlayerBlob;
