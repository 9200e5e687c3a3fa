using Spirefold.Engine;

namespace Spirefold;

/// <summary>Marks an object that gets its input whatever a lesson or the screen on top allows.</summary>
public sealed class BypassForcedInputFlows : Component;
