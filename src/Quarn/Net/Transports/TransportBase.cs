using System.Text;
using Quarn.Core.Util;

namespace Quarn.Core.Net;

/// <summary>A stream of bytes to a host. Nothing throws, and tasks may end on any thread.</summary>
public abstract class TransportBase : DisposableBase
{
    public abstract bool Connected { get; }

    public abstract bool IsDisposed { get; }

    /// <summary>A connection that was disposed meanwhile counts as a success too: ask <see cref="Connected"/>.</summary>
    public abstract Task<Result> Connect(string host, int port);

    /// <summary>Brings whatever has arrived, up to the size; 0 bytes when the other side has closed.</summary>
    public abstract Task<TransportReadResult> Read(byte[] readBuffer, int offset, int size);

    /// <summary>Writes reach the other side in the order in which they were asked for.</summary>
    public abstract Task<Result> Write(byte[] bytes, int offset, int size);

    public virtual Task<Result> Write(string message)
    {
        var bytes = Encoding.UTF8.GetBytes(message);
        return Write(bytes, 0, bytes.Length);
    }
}
