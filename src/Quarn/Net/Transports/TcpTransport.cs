using Quarn.Core.Util;

namespace Quarn.Core.Net;

/// <summary>A transport over TCP. It connects once, and closes its connection when disposed.</summary>
public sealed class TcpTransport(TcpWrapperFactoryBase tcpWrapperFactory) : TransportBase
{
    private const string Disposed = "TcpTransport is disposed";

    private readonly TcpWrapperBase client = tcpWrapperFactory.CreateNewTcpClient();
    private readonly SemaphoreSlim writing = new(1, 1);
    private volatile bool disposed;

    public TcpTransport()
        : this(new TcpWrapperFactory())
    {
    }

    public override bool Connected => !disposed && client.Connected;

    public override bool IsDisposed => disposed;

    public override async Task<Result> Connect(string host, int port)
    {
        if (disposed)
        {
            return Result.Error(null, Disposed);
        }

        try
        {
            await Task.Factory.FromAsync(client.BeginConnect, client.EndConnect, host, port, null).ConfigureAwait(false);
            return Result.Success();
        }
        catch (Exception exception)
        {
            return disposed ? Result.Success() : Result.Error(null, $"Error connecting to {host}:{port}", null, exception);
        }
    }

    public override async Task<TransportReadResult> Read(byte[] readBuffer, int offset, int size)
    {
        if (disposed)
        {
            return new TransportReadResult(new ErrorInfo(null, Disposed));
        }

        try
        {
            return new TransportReadResult(await client.GetStream().ReadAsync(readBuffer.AsMemory(offset, size)).ConfigureAwait(false));
        }
        catch (Exception exception)
        {
            return disposed
                ? new TransportReadResult(0)
                : new TransportReadResult(new ErrorInfo(null, $"Error reading {size} bytes from the input stream.", null, exception));
        }
    }

    public override async Task<Result> Write(byte[] bytes, int offset, int size)
    {
        if (disposed)
        {
            return Result.Error(null, Disposed);
        }

        await writing.WaitAsync().ConfigureAwait(false);
        try
        {
            await client.GetStream().WriteAsync(bytes.AsMemory(offset, size)).ConfigureAwait(false);
            return Result.Success();
        }
        catch (Exception exception)
        {
            return disposed ? Result.Success() : Result.Error(null, "Error writing bytes to the input stream.", null, exception);
        }
        finally
        {
            writing.Release();
        }
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing && !disposed)
        {
            disposed = true;
            client.Close();
        }
    }
}
