using Spirefold.Engine;

namespace Spirefold;

/// <summary>What is there in a state.</summary>
public sealed record StateObjectArrayPair(string State, params SceneObject[] GameObjects);
