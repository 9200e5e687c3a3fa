using Quarn.ProtoExpressions;

namespace Spirefold;

/// <summary>The functions that transactions may use.</summary>
public static class TransactionExpressionFunctionRegistry
{
    public static void RegisterFunctions(FunctionTable functionTable) => SimpleExpressionFunctions.ProtoExpressionInit(functionTable);
}
