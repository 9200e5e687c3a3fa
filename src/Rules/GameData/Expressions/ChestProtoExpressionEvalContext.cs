/*
 * Adds a fixed point in time to the player and game data of the base context.
 */
using Quarn.ProtoExpressions;

namespace Spirefold;

public sealed class ChestProtoExpressionEvalContext(
    IEvalContext? parentContext, PlayerBlob? blob, IProtoDatabase? protoDb, DateTimeOffset timestamp)
    : ProtoExpressionBaseEvalContext(parentContext, blob, protoDb)
{
    public DateTimeOffset Timestamp { get; } = timestamp;
}
