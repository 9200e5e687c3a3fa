namespace Spirefold;

/// <param name="Buffer">Null for a new one.</param>
/// <param name="AsyncControlHandle">Null for a copy that nobody stops.</param>
public readonly record struct StreamCopyArgs(byte[]? Buffer, AsyncControlHandle? AsyncControlHandle)
{
    public static StreamCopyArgs Default => default;
}
