using Quarn.Core.ErrorHandling;
using Quarn.Core.Net;
using Quarn.Core.Platform;
using Quarn.Core.QLogger;

namespace Quarn.Qdk.Services.Vantle;

public enum ReconnectionStrategy
{
    Constant = 0,
    Arithmetic = 1,
    Exponential = 2,
    CustomFunction = 3,
}

/// <summary>How chance changes a delay, so that not all devices come back at once after an outage.</summary>
public enum JitterStrategy
{
    /// <summary>Anything up to the delay.</summary>
    Full = 0,

    /// <summary>At least half of it.</summary>
    Equal = 1,

    /// <summary>Up to three times the delay before.</summary>
    Decorrelated = 2,
}

/// <param name="reconnectionAttempts">From 1.</param>
public delegate TimeSpan ReconnectionDelayFunction(VantleSettings settings, int reconnectionAttempts);

/// <summary>The settings of the realtime channel. A bare one is empty: the defaults come from the <see cref="Builder"/>.</summary>
public record VantleSettings
{
    public const int UnlimitedRetryAttempts = -1;
    public const int DefaultPort = 8890;

    public string Host { get; set; } = "";

    public int Port { get; set; }

    /// <summary>For the transport over websockets.</summary>
    public Uri? WebSocketUri { get; set; }

    /// <summary>After this silence the connection counts as lost.</summary>
    public TimeSpan ServiceTimeout { get; set; }

    /// <summary>After this silence the server is asked for a sign of life.</summary>
    public TimeSpan PingTimeout { get; set; }

    public TimeSpan PingInterval { get; set; }

    public ReconnectionStrategy ReconnectionStrategy { get; set; }

    public ReconnectionDelayFunction? ReconnectionDelayFunction { get; set; }

    public TimeSpan ReconnectionInterval { get; set; }

    /// <summary>Null sets no limit.</summary>
    public TimeSpan? ReconnectionIntervalMax { get; set; }

    /// <summary>Null leaves nothing to chance.</summary>
    public JitterStrategy? JitterStrategy { get; set; }

    public Random? JitterRandom { get; set; }

    public int MaxReconnectionAttempts { get; set; }

    public int MaxReestablishSessionAttempts { get; set; }

    /// <summary>In bytes.</summary>
    public int TransportBufferSize { get; set; }

    /// <summary>How long to wait after a failed attempt.</summary>
    /// <param name="reconnectionAttempts">Those made so far, at least 1.</param>
    /// <param name="previousDelay">What this returned last; zero at first.</param>
    public TimeSpan GetReconnectionDelay(int reconnectionAttempts, TimeSpan previousDelay)
    {
        var delay = Cap(GetStrategyDelay(reconnectionAttempts));
        var random = JitterRandom ?? Random.Shared;
        switch (JitterStrategy)
        {
            case null:
                return delay;
            case Vantle.JitterStrategy.Decorrelated:
                return Cap(new TimeSpan(random.NextLong(ReconnectionInterval.Ticks, Math.Max(ReconnectionInterval.Ticks + 1, 3 * previousDelay.Ticks))));
            case Vantle.JitterStrategy.Equal:
                return new TimeSpan((delay.Ticks / 2) + random.NextLong(0, Math.Max(delay.Ticks / 2, 1)));
            default:
                return new TimeSpan(random.NextLong(0, Math.Max(delay.Ticks, 1)));
        }
    }

    private TimeSpan GetStrategyDelay(int attempts)
    {
        switch (ReconnectionStrategy)
        {
            case ReconnectionStrategy.Constant:
                return ReconnectionInterval;
            case ReconnectionStrategy.Arithmetic:
                return Multiply(attempts);
            case ReconnectionStrategy.Exponential:
                return Multiply(Math.Pow(2, attempts - 1));
            case ReconnectionStrategy.CustomFunction:
                return ReconnectionDelayFunction!(this, attempts);
            default:
                Log<VantleSettings>.Error(
                    "Unexpected ReconnectionStrategy {0}, defaulting to ReconnectionStrategy.Constant", ReconnectionStrategy);
                return ReconnectionInterval;
        }
    }

    // After some forty doublings no time span is long enough.
    private TimeSpan Multiply(double factor)
    {
        var milliseconds = ReconnectionInterval.TotalMilliseconds * factor;
        var limit = ReconnectionIntervalMax ?? TimeSpan.MaxValue;
        return milliseconds >= limit.TotalMilliseconds ? limit : TimeSpan.FromMilliseconds(Math.Round(milliseconds));
    }

    private TimeSpan Cap(TimeSpan delay) => ReconnectionIntervalMax is { } limit && limit < delay ? limit : delay;

    public sealed record Builder : VantleSettings
    {
        /// <summary>The channel is where the services are, unless the settings CHANNEL_HOST and CHANNEL_PORT say something else.</summary>
        public Builder()
        {
            Host = BuildSettings.Get("CHANNEL_HOST") ?? ServiceAddress.Host;
            Port = BuildSettings.GetNumber("CHANNEL_PORT") is > 0 and <= ushort.MaxValue and var port ? (int)port : DefaultPort;
            WebSocketUri = new UriBuilder("wss", Host).Uri;
            ServiceTimeout = TimeSpan.FromSeconds(30);
            PingTimeout = TimeSpan.FromSeconds(10);
            PingInterval = TimeSpan.FromSeconds(10);
            ReconnectionStrategy = ReconnectionStrategy.Arithmetic;
            ReconnectionInterval = TimeSpan.FromSeconds(5);
            ReconnectionIntervalMax = TimeSpan.FromSeconds(60);
            JitterStrategy = Vantle.JitterStrategy.Full;
            MaxReconnectionAttempts = UnlimitedRetryAttempts;
            MaxReestablishSessionAttempts = 10;
            TransportBufferSize = 65536;
        }

        /// <summary>Null when a value makes no sense. Each such value is logged.</summary>
        public VantleSettings? Build()
        {
            var checks = new MultiPreconditions();
            checks.NotNullOrEmpty(Host, "\"Host\" is empty or null.");
            checks.True(Port > 0, "\"Port\" is 0 or negative number.");
            checks.NotNull(WebSocketUri, "\"WebSocketUri\" is null.");
            checks.True(ServiceTimeout >= TimeSpan.Zero, "\"ServiceTimeout\" is negative.");
            checks.True(PingTimeout > TimeSpan.Zero, "\"PingTimeout\" is not greater than 0.");
            checks.True(PingInterval > TimeSpan.Zero, "\"PingInterval\" is not greater than 0.");
            checks.True(ReconnectionInterval > TimeSpan.Zero, "\"ReconnectionInterval\" is not greater than 0.");
            checks.True(ReconnectionIntervalMax is not { } limit || limit > TimeSpan.Zero, "\"ReconnectionIntervalMax\" is not greater than 0.");
            checks.True(
                MaxReconnectionAttempts is >= 1 or UnlimitedRetryAttempts,
                "\"MaxReconnectionAttempts\"  must be >= 1 or == kUnlimitedRetryAttempts.");
            checks.True(MaxReestablishSessionAttempts >= 1, "\"MaxReestablishSessionAttempts\" is less than 1.");
            checks.True(TransportBufferSize >= 1024, "\"TransportBufferSize\" is less than 1024 bytes.");
            checks.True(
                ReconnectionStrategy != ReconnectionStrategy.CustomFunction || ReconnectionDelayFunction is not null,
                "ReconnectionDelayFunction must not be null when ReconnectionStrategy is CustomFunction.");
            return checks.IsSuccessful ? new VantleSettings(this) : null;
        }
    }
}
