/*
 * Passes one ModelRoot's blob and proto database to the base context, and keeps the ModelRoot
 * itself within reach.
 */
using Quarn.ProtoExpressions;

namespace Spirefold;

/// <summary>Gives functions the running game.</summary>
public sealed class ProtoExpressionClientOnlyEvalContext(IEvalContext? parentContext, ModelRoot modelRoot)
    : ProtoExpressionBaseEvalContext(parentContext, modelRoot.LocalPlayerInfo.Blob, modelRoot.ProtoDB)
{
    public ModelRoot ModelRoot { get; } = modelRoot;
}
