using Spirefold.Engine;

namespace Spirefold;

/// <summary>An animal or a balloon on the board.</summary>
public abstract class Critter : Component
{
    public ProtoCritter ProtoData { get; private set; } = null!;

    public virtual void Init(ProtoCritter protoData) => ProtoData = protoData;
}
