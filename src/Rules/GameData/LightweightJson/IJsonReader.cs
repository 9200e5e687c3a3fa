namespace LightweightJson;

/// <summary>Walks JSON text without building a tree: the caller reads what it wants, and the rest is skipped.</summary>
public interface IJsonReader
{
    int Position { get; set; }

    Token CurrentToken { get; }

    /// <summary>The keys, one by one; each value is read, or not, before the next key is asked for.</summary>
    IEnumerable<string>? ReadObject(bool returnEmptyOnNull);

    /// <summary>The first token of each element.</summary>
    IEnumerable<Token>? ReadArray(bool returnEmptyOnNull);

    /// <summary>Passes over one value; false when none starts here.</summary>
    bool Skip();

    bool? ReadBool();

    string? ReadString();

    long? ReadInt64();

    double? ReadDouble();
}

/// <summary>A type that reads itself.</summary>
public interface IJsonReaderDeserializable
{
    void Deserialize(IJsonReader reader);
}
