/*
 * Registers functions together with their parameter and return types, which ProtoExpression checks
 * around a call. The setting functions share ReadSetting and differ in the conversion they pass to
 * it. ReadSetting and SelectInt test the context they are given, not its parents, for being a
 * ProtoExpressionBaseEvalContext.
 */
using Quarn.ProtoExpressions;

namespace Spirefold;

/// <summary>Constants, game settings, and a choice.</summary>
public static class SimpleExpressionFunctions
{
    public static void ProtoExpressionInit(FunctionTable functionTable)
    {
        functionTable.RegisterFunction("True", static (_, _) => true).ReturnsBool();
        functionTable.RegisterFunction("False", static (_, _) => false).ReturnsBool();
        // The cast inside the lambda decides the type of the resulting Variant, so it has to agree
        // with the declared return type.
        functionTable.RegisterFunction("GetGameSettingInt", static (c, a) => ReadSetting(c, a, static s => (int)s))
            .TakesString("settingName").ReturnsInt();
        functionTable.RegisterFunction("GetGameSettingBool", static (c, a) => ReadSetting(c, a, static s => (bool)s))
            .TakesString("settingName").ReturnsBool();
        functionTable.RegisterFunction("GetGameSettingString", static (c, a) => ReadSetting(c, a, static s => (string?)s))
            .TakesString("settingName").ReturnsString();
        functionTable.RegisterFunction("SelectInt", SelectInt)
            .TakesBool("test").TakesInt("ifTrue").TakesInt("ifFalse").ReturnsInt();
    }

    // Without game data the answer is the number 0, which the check of the result refuses where it is none.
    private static Variant ReadSetting(IEvalContext context, List<Variant> args, Func<ProtoSetting?, Variant> convert) =>
        context is ProtoExpressionBaseEvalContext { ProtoDB: var database } ? convert(database!.GetSetting(new SettingName((string)args[0]!))) : 0;

    /// <summary>
    /// Argument 0 is the test, so the choices sit at 1 and 2: SelectInt(true, 5, 9) returns
    /// args[1], which is 5. Both choices were evaluated before the call.
    /// </summary>
    private static Variant SelectInt(IEvalContext context, List<Variant> args) =>
        context is ProtoExpressionBaseEvalContext ? args[(bool)args[0] ? 1 : 2] : 0;
}
