using Spirefold.Engine;

namespace Spirefold;

/// <summary>Which server a build is made for.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class ServerVersionInfo : DataAsset
{
    [Authored] public string Label { get; set; } = "";
}
