/*
 * Measures reading and writing JSON on one generated document. Setup serializes 4,500 tiles to
 * text, keeps the same text as UTF-8 bytes and parses it into a tree. The deserializer and the
 * pull reader start from the text, the runtime's reader from the bytes, and the serializer from
 * the parsed tree.
 */
using System.Text;
using System.Text.Json;
using BenchmarkDotNet.Attributes;
using Quarn.Core.JsonUtil;
using Json = Quarn.Core.JsonUtil.Json;

namespace Spirefold.Benchmarks;

/// <summary>A saved game of about 1 MB as a tree. The peer starts from the UTF-8 bytes that it prefers.</summary>
[MemoryDiagnoser]
public class JsonReading
{
    private string text = "";
    private byte[] bytes = [];
    private object? tree;

    [GlobalSetup]
    public void WriteSave()
    {
        var tiles = Enumerable.Range(0, 4_500).ToDictionary(i => $"{i}", i => (object?)new Dictionary<string, object?>
        {
            // The members vary in kind: numbers past 32 bits, fractions, arrays, nulls in two
            // tiles of three and quotes that must be escaped in the third.
            ["id"] = i,
            ["buildingId"] = $"building_{i % 60}",
            ["level"] = i % 9,
            ["rotation"] = i % 4 * 90,
            ["built"] = 1_600_000_000_000 + (i * 977L),
            ["rate"] = i / 7.0,
            ["upgrading"] = i % 5 == 0,
            ["citizens"] = new[] { i, i + 1, i + 2 },
            ["name"] = i % 3 == 0 ? $"Tower \"{i}\"" : null,
        });
        text = Json.Serialize(new Dictionary<string, object?> { ["version"] = 12, ["cities"] = new[] { tiles } });
        bytes = Encoding.UTF8.GetBytes(text);
        tree = Json.Deserialize(text);
    }

    [Benchmark(Baseline = true)]
    public object? Utf8JsonReader()
    {
        var reader = new Utf8JsonReader(bytes);
        // A new reader stands before the first token, and ReadValue expects to stand on one.
        reader.Read();
        return ReadValue(ref reader);
    }

    [Benchmark]
    public object? Deserialize() => Json.Deserialize(text);

    [Benchmark]
    public object? PullReader() => new JsonReader(text).ReadObject();

    [Benchmark]
    public string Serialize() => Json.Serialize(tree);

    /// <summary>
    /// Turns the value at the reader's current token into dictionaries, lists and plain values, and
    /// leaves the reader on that value's last token. The reader is a struct passed by reference;
    /// with a copy, the caller would not move past what a nested call has read.
    /// </summary>
    private static object? ReadValue(ref Utf8JsonReader reader)
    {
        switch (reader.TokenType)
        {
            case JsonTokenType.StartObject:
                var members = new Dictionary<string, object?>();
                while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
                {
                    var key = reader.GetString()!;
                    reader.Read();
                    // A repeated key keeps its last value.
                    members[key] = ReadValue(ref reader);
                }

                return members;
            case JsonTokenType.StartArray:
                var elements = new List<object?>();
                while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
                {
                    elements.Add(ReadValue(ref reader));
                }

                return elements;
            case JsonTokenType.String:
                return reader.GetString();
            case JsonTokenType.Number:
                return reader.TryGetInt64(out var integer) ? integer : reader.GetDouble();
            case JsonTokenType.True or JsonTokenType.False:
                return reader.GetBoolean();
            default:
                return null;
        }
    }
}
