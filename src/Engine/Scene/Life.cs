using System.Diagnostics.CodeAnalysis;

namespace Spirefold.Engine;

public static class Life
{
    /// <summary>Neither null nor destroyed; the test for interface, generic and <c>object</c> variables.</summary>
    public static bool IsAlive([NotNullWhen(true)] this object? value) =>
        value is EngineObject engineObject ? !engineObject.IsDestroyed : value is not null;
}
