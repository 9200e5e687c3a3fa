/*
 * Keeps a protobuf message as the contents of a regular blob; the base class does the fetching and
 * writing and calls Decode and Encode for the text.
 */
using System.Reflection;
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>A message, stored in Base64.</summary>
public sealed class ProtobufRegularBlob<T> : RegularBlob<T>
    where T : class
{
    public ProtobufRegularBlob(bool fetchOnClient)
        : base(fetchOnClient)
    {
        // Checked here so that an unsuitable type fails on construction and not at the first read
        // or write. An attribute on a base class doesn't count.
        if (typeof(T).GetCustomAttribute<ProtoContractAttribute>(inherit: false) is null)
        {
            throw new ArgumentException($"ProtobufRegularBlob<T> requires T ({typeof(T).FullName}) to have a ProtoContractAttribute.");
        }
    }

    protected override T? Decode(string text) => ProtobufHelper.DeserializeFromBase64Protobuf<T>(text);

    protected override string Encode(T? contents) => contents is null ? "" : ProtobufHelper.SerializeToBase64Protobuf(contents);
}
