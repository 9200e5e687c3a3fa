using Spirefold.Engine;

namespace Spirefold;

/// <summary>Tells which template a pooled object was made from.</summary>
public sealed class PoolSource : Component
{
    public int Id { get; private set; }

    public void AssignId(int id) => Id = id;
}
