/*
 * Converts messages to Base64 text and back by way of GeneratedSerializer. Endpoint calls use it
 * for the batch they send and for the results they receive.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Messages as Base64 text.</summary>
public static class ProtobufHelper
{
    public static string SerializeToBase64Protobuf(object obj)
    {
        var stream = new MemoryStream();
        new GeneratedSerializer().Serialize(stream, obj);
        // The stream's buffer is usually longer than what was written, so only the first Length
        // bytes are encoded.
        return Convert.ToBase64String(stream.GetBuffer(), 0, (int)stream.Length);
    }

    public static T? DeserializeFromBase64Protobuf<T>(string base64)
        where T : class
    {
        byte[] bytes;
        try
        {
            bytes = Convert.FromBase64String(base64);
        }
        catch (FormatException exception)
        {
            throw new FormatException("Invalid encoding", exception);
        }

        try
        {
            return (T?)new GeneratedSerializer().Deserialize(new MemoryStream(bytes), typeof(T));
        }
        catch (Exception exception)
        {
            // Both decoding steps fail with a FormatException, so callers need to handle one type;
            // the cause is kept inside.
            throw new FormatException("Unable to decode " + typeof(T).Name, exception);
        }
    }
}
