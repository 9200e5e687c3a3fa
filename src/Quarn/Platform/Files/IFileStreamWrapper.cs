namespace Quarn.Core.Util;

/// <summary>An open file. Disposing it closes the stream.</summary>
public interface IFileStreamWrapper : IDisposable
{
    Stream Stream { get; }

    /// <param name="toDisk">Whether to wait until the device has the bytes.</param>
    void Flush(bool toDisk);
}
