namespace Quarn.Core.ProtoBuf;

/// <summary>Writes and reads the messages of a closed set of types, each found by a key.</summary>
public abstract class DisplayableTypeModel
{
    /// <summary>Writes a value as one top-level message; an absent value writes nothing. The stream stays open.</summary>
    public void Serialize(Stream stream, object? value)
    {
        if (value is null)
            return;

        var key = GetKeyImpl(value.GetType());
        ProtoWriter.WriteMessage(stream, (Model: this, key, value), static (message, writer) =>
            message.Model.Serialize(message.key, message.value, writer));
    }

    /// <summary>
    /// Reads one top-level message, up to the end of the stream. For a type with subclasses the message decides which one
    /// comes back, so the result need not be of the type asked for; it is null when the message names no known subclass
    /// of an abstract type.
    /// </summary>
    public object? Deserialize(Stream stream, Type type)
    {
        var key = GetKeyImpl(Nullable.GetUnderlyingType(type) ?? type);
        return ProtoReader.ReadMessage(stream, reader => Deserialize(key, reader));
    }

    protected internal virtual string DisplayProtoBuf(object? value, bool compact) => MessageText.Of(value, compact);

    protected abstract int GetKeyImpl(Type type);

    protected abstract void Serialize(int key, object value, ProtoWriter writer);

    protected abstract object? Deserialize(int key, ProtoReader reader);
}
