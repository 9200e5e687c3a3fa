using Quarn.ProtoExpressions;
using Spirefold;
using static Rules.Tests.GameData.ProtoDatabaseTests;

namespace Rules.Tests.GameData;

public sealed class ExpressionTests
{
    private readonly ProtoExpressionEvalContext context = new(null);

    public static TheoryData<Variant, Variant, Operator, Variant> Operations => new()
    {
        { 7, 2, Operator.Div, 3 },
        { -7, 2, Operator.Div, -3 },
        { -7, 2, Operator.Mod, -1 },
        { 7, 0, Operator.Div, 0 },
        { 7, 0, Operator.Mod, 7 },
        { int.MinValue, -1, Operator.Div, int.MinValue },
        { long.MinValue, -1L, Operator.Div, long.MinValue },
        { long.MinValue, -1L, Operator.Mod, 0L },
        { int.MaxValue, 1, Operator.Add, int.MinValue },
        { 1, 2L, Operator.Add, 3L },
        { 1, 0.5f, Operator.Add, 1.5f },
        { 0.5f, 0.25, Operator.Mul, 0.125 },
        { 1f, 0f, Operator.Div, float.PositiveInfinity },
        { double.NaN, double.NaN, Operator.NE, true },
        { 2, 2.5, Operator.LT, true },
        { "a", "a", Operator.EQ, true },
        { true, false, Operator.LogicalOr, true },
    };

    [Theory]
    [MemberData(nameof(Operations))]
    public void OperatorsPromoteAndWrap(Variant left, Variant right, Operator operation, Variant expected) =>
        Assert.Equal(expected, Evaluate(left, right, Token(operation)));

    [Fact]
    public void ErrorsNameTheCauseAndLeaveACleanStack()
    {
        Assert.Contains("got Int", Assert.Throws<InvalidOperationException>(() => Evaluate(1, 2, 3, Token(Operator.Not))).Message);
        Assert.Throws<InvalidCastException>(() => Evaluate("a", 1, Token(Operator.EQ)));
        Assert.EndsWith(": nobody", Assert.Throws<InvalidOperationException>(() => Evaluate(Identifier("nobody"))).Message);
        Assert.EndsWith(": nobody", Assert.Throws<InvalidOperationException>(() => Evaluate(0, Identifier("nobody"), Call())).Message);
        Assert.Throws<NotImplementedException>(() => Evaluate(1, Token(Operator.Invalid)));
        Assert.Throws<InvalidOperationException>(() => Evaluate(Token(Operator.Not)));
        Assert.True((bool)Evaluate());
    }

    [Fact]
    public void FunctionsCheckWhatTheyTakeAndReturn()
    {
        SimpleExpressionFunctions.ProtoExpressionInit(context.FunctionTable);
        var inner = new ProtoExpressionBaseEvalContext(context, null, null);
        Assert.Equal(1, Evaluate(inner, true, 1, 2, 3, Identifier("SelectInt"), Call()));
        Assert.Equal(
            "SelectInt takes 3 arguments: Bool test, Int ifTrue, Int ifFalse.",
            Assert.Throws<ArgumentException>(() => Evaluate(inner, true, 1, 2, Identifier("SelectInt"), Call())).Message);
        Assert.Throws<InvalidCastException>(() => Evaluate(inner, true, 1, 2.5, 3, Identifier("SelectInt"), Call()));
        Assert.Equal(
            "GetGameSettingBool is expected to return (Bool) but returned Int instead.",
            Assert.Throws<InvalidCastException>(() => Evaluate(context, "s", 1, Identifier("GetGameSettingBool"), Call())).Message);
        Assert.Throws<InvalidOperationException>(() => context.FunctionTable.RegisterFunction("1a", static (_, _) => 0));
    }

    [Theory]
    [InlineData("validateUnixTimestamp", "-5", true)]
    [InlineData("validateUnixTimestamp", "12.5", false)]
    [InlineData("validateCommaSeparatedIntegerList", "1, 2", true)]
    [InlineData("validateCommaSeparatedIntegerList", "1,,2", false)]
    [InlineData("validatePerfTierClassificationRules", "{}", true)]
    [InlineData("validatePerfTierClassificationRules", """{"config":[{"name":"n","rules":[{"input":"SysMemMB","comparison":"LESS_THAN","reference":"x"}],"overrides":{}}]}""", false)]
    [InlineData("validatePerfTierOverrideRules", """{"config":[{"name":"n","rules":[],"overrides":{"MenuFPS":"30"}}]}""", true)]
    [InlineData("validatePerfTierOverrideRules", """{"config":[{"name":"n","rules":[],"overrides":{"FactoryFPS":"30"}}]}""", false)]
    public void OverrideValuesAreValidated(string function, string value, bool isValid)
    {
        var validation = new ProtoExpressionOverrideValidationContext(null, null) { overrideValue = value };
        OverrideValidationExpressionFunctionRegistry.ProtoExpressionInit(validation.FunctionTable);
        Assert.Equal(isValid, (bool)Evaluate(validation, 0, Identifier(function), Call()));
    }

    private static Variant Token(Operator operation) => new() { Type = VariantType.Operator, LongValue = (long)operation };

    private static Variant Evaluate(IEvalContext context, params Variant[] tokens) => new ProtoExpression { RPNStream = tokens }.RPNEvaluate(context);

    private Variant Evaluate(params Variant[] tokens) => Evaluate(context, tokens);
}
