using Quarn.ProtoExpressions;

namespace Spirefold;

/// <summary>Gives functions the player's state and the game data.</summary>
public class ProtoExpressionBaseEvalContext(IEvalContext? parentContext, PlayerBlob? blob, IProtoDatabase? protoDb)
    : ProtoExpressionEvalContext(parentContext)
{
    public PlayerBlob? PlayerBlob { get; set; } = blob;

    public IProtoDatabase? ProtoDB { get; set; } = protoDb;
}
