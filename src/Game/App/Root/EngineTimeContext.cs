using Spirefold.Engine;

namespace Spirefold;

/// <summary>The host's clock, which a test may set.</summary>
internal sealed class EngineTimeContext : ITimeContext
{
    public DateTimeOffset Now => Clock.Now;

    public DateTimeOffset UtcNow => Clock.UtcNow;
}
