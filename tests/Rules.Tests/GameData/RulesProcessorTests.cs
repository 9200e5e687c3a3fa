using RulesSystem;

namespace Rules.Tests.GameData;

public sealed class RulesProcessorTests
{
    private enum Level
    {
        Low,
        High,
    }

    [Theory]
    [InlineData("memory", "LESS_THAN", "2048", true, true)]
    [InlineData("memory", "GREATER_THAN", "2048", false, true)]
    [InlineData("memory", "GREATER_THAN", "2k", false, false)]
    [InlineData("fast", "EQUAL", "TRUE", true, true)]
    [InlineData("model", "REGEX_MATCH", "(?i)BOX", true, true)]
    [InlineData("model", "REGEX_MATCH", "(", false, false)]
    [InlineData("model", "equal", "Box 1", false, false)]
    [InlineData("absent", "EQUAL", "1", false, false)]
    public void AnEntryAppliesWhenItsRuleHolds(string input, string comparison, string reference, bool applies, bool isClean)
    {
        var inputs = new Dictionary<string, object?> { ["memory"] = 1024, ["fast"] = true, ["model"] = "Box 1" };
        var outputs = new Dictionary<string, object?> { ["level"] = Level.Low, ["scale"] = 1f };
        var json = $$$"""
            {"config":[
              {"name":"tried","rules":[{"input":"{{{input}}}","comparison":"{{{comparison}}}","reference":"{{{reference}}}"}],"overrides":{"level":"High"}},
              {"name":"always","rules":[],"overrides":{"scale":"1.5"}}]}
            """;
        var config = JsonReader.CreateConfigFromJSONString(json)!;
        Assert.Equal(isClean, RulesProcessor.ValidateRules(config, inputs, outputs));
        Assert.Equal(Level.Low, outputs["level"]);
        Assert.Equal(isClean, RulesProcessor.ProcessRules(config, inputs, outputs));
        Assert.Equal(applies ? Level.High : Level.Low, outputs["level"]);
        Assert.Equal(1.5f, outputs["scale"]);

        var written = JsonWriter.ConvertConfigToJsonString(config, humanReadable: false);
        Assert.Equal(written, JsonWriter.ConvertConfigToJsonString(JsonReader.CreateConfigFromJSONString(written)!, humanReadable: false));
    }

    [Theory]
    [InlineData("""{"config":[{"name":"n","rules":[{"input":"a","comparison":"EQUAL","reference":1024}],"overrides":{}}]}""")]
    [InlineData("""{"config":[{"name":"n","rules":[]}]}""")]
    [InlineData("[]")]
    public void WhatIsNoRuleSetReadsAsNone(string json) => Assert.Null(JsonReader.CreateConfigFromJSONString(json));
}
