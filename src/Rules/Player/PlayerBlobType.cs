namespace Spirefold;

public enum PlayerBlobType
{
    Full = 0,

    /// <summary>What other players see.</summary>
    Summary = 1,
}
