using System.Text;
using Quarn.Core.Net;
using Quarn.Core.Util;

namespace Spirefold;

/// <summary>Connects the game with the realtime part of its local services, byte by byte as over TCP.</summary>
internal sealed class LocalTransportFactory(LocalServices services) : TransportFactoryBase
{
    public override TransportBase CreateTransport() => new LocalConnection(services);

    private sealed class LocalConnection(LocalServices services) : TransportBase
    {
        private readonly Lock gate = new();
        private readonly Queue<byte> arrived = [];
        private readonly StringBuilder sent = new();
        private LocalChannel.Line? line;
        private TaskCompletionSource? reading;
        private bool isDisposed;

        public override bool Connected => line is not null && !isDisposed;

        public override bool IsDisposed => isDisposed;

        public override Task<Result> Connect(string host, int port)
        {
            if (!services.IsReachable)
            {
                return Task.FromResult(Result.Error(null, "Network is unreachable"));
            }

            line = services.Channel.Open(Deliver, Dispose);
            return Task.FromResult(Result.Success());
        }

        public override async Task<TransportReadResult> Read(byte[] readBuffer, int offset, int size)
        {
            while (true)
            {
                Task arrival;
                lock (gate)
                {
                    var count = 0;
                    while (count < size && arrived.TryDequeue(out var next))
                    {
                        readBuffer[offset + count++] = next;
                    }

                    if (count > 0 || isDisposed)
                    {
                        return new TransportReadResult(count);
                    }

                    reading = new TaskCompletionSource();
                    arrival = reading.Task;
                }

                await arrival.ConfigureAwait(false);
            }
        }

        public override Task<Result> Write(byte[] bytes, int offset, int size)
        {
            if (!Connected)
            {
                return Task.FromResult(Result.Error(null, "The connection is closed."));
            }

            sent.Append(Encoding.UTF8.GetString(bytes, offset, size));
            while (sent.ToString().IndexOf('\n') is >= 0 and var end)
            {
                var command = sent.ToString(0, end);
                sent.Remove(0, end + 1);
                line!.Receive(command);
            }

            return Task.FromResult(Result.Success());
        }

        protected override void Dispose(bool disposing)
        {
            isDisposed = true;
            line?.Dispose();
            Wake();
        }

        private void Deliver(string text)
        {
            lock (gate)
            {
                foreach (var next in Encoding.UTF8.GetBytes(text + "\n"))
                {
                    arrived.Enqueue(next);
                }
            }

            Wake();
        }

        /// <summary>The reader goes on within this call, so that tests need no patience. With a context it would go on elsewhere.</summary>
        private void Wake()
        {
            TaskCompletionSource? waiting;
            lock (gate)
            {
                (waiting, reading) = (reading, null);
            }

            var context = SynchronizationContext.Current;
            SynchronizationContext.SetSynchronizationContext(null);
            try
            {
                waiting?.TrySetResult();
            }
            finally
            {
                SynchronizationContext.SetSynchronizationContext(context);
            }
        }
    }
}
