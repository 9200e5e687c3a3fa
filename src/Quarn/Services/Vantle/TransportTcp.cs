using System.Buffers;
using System.Text;
using Quarn.Core.Net;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Stream = Quarn.Core.Net.TransportBase;

namespace Quarn.Qdk.Services.Vantle;

/// <summary>Lines over TCP. Each connection has a loop and a buffer of its own, so that nothing of a lost one reaches the next.</summary>
public sealed class TransportTcp(TransportFactoryBase transportFactory, ThreadDispatcherBase threadDispatcher, VantleSettings settings)
    : TransportCommon<Stream>(threadDispatcher)
{
    private const string EncoderDelimiter = "\r\n";
    private const byte DecoderDelimiter = (byte)'\n';

    // No honest line is as long, and a faulty peer must not use up the memory.
    private const int MaxLineLength = 16 * 1024 * 1024;

    protected override Stream CreateSocket() => transportFactory.CreateTransport();

    protected override bool IsOpen(Stream current) => current.Connected;

    protected override void Start(Stream started) => _ = Run(started);

    protected override void Write(Stream current, string msg) => _ = WriteToEnd(current, msg + EncoderDelimiter);

    private async Task Run(Stream stream)
    {
        try
        {
            var start = TimeUtil.CurrentDateTime();
            await stream.Connect(settings.Host, settings.Port).ConfigureAwait(false);
            if (!stream.Connected)
            {
                Log<TransportTcp>.Info("Connection to {0}:{1} failed", settings.Host, settings.Port);
            }
            else if (Open(stream))
            {
                Log<TransportTcp>.Debug(
                    "Connected to {0}:{1} in {2}ms", settings.Host, settings.Port, (TimeUtil.CurrentDateTime() - start).TotalMilliseconds);
                await ReceiveLines(stream).ConfigureAwait(false);
            }
        }
        catch (Exception exception)
        {
            Log<TransportTcp>.Error(exception, "Failed to receive data");
        }

        End(stream);
    }

    /// <summary>Until the other side closes, or the connection is given up.</summary>
    private async Task ReceiveLines(Stream stream)
    {
        var buffer = new byte[settings.TransportBufferSize];
        var line = new ArrayBufferWriter<byte>(buffer.Length);
        while ((await stream.Read(buffer, 0, buffer.Length).ConfigureAwait(false)).BytesRead is > 0 and var length)
        {
            var rest = buffer.AsMemory(0, length);
            while (rest.Span.IndexOf(DecoderDelimiter) is >= 0 and var end)
            {
                line.Write(rest.Span[..end]);
                if (!Receive(stream, Encoding.UTF8.GetString(line.WrittenSpan)))
                {
                    return;
                }

                line.ResetWrittenCount();
                rest = rest[(end + 1)..];
            }

            line.Write(rest.Span);
            if (line.WrittenCount > MaxLineLength)
            {
                Log<TransportTcp>.Error("{0}:{1} sent {2} bytes without an end of line", settings.Host, settings.Port, line.WrittenCount);
                return;
            }
        }
    }

    private async Task WriteToEnd(Stream stream, string text)
    {
        var result = await stream.Write(text).ConfigureAwait(false);
        if (!result.IsSuccessful)
        {
            Log<TransportTcp>.Error(result.ErrorInfo.Exception, "Write failed : {0}", result.ErrorInfo.Message);
            End(stream);
        }
    }
}
