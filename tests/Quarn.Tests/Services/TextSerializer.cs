using Quarn.Core.Util.Storage;

namespace Quarn.Tests.Services;

/// <summary>The jobs are their own lines.</summary>
internal sealed class TextSerializer : IJobSerializer<string>
{
    public string Serialize(string job) => job;

    public string Deserialize(string data, string additional) =>
        data == "unreadable" ? throw new FormatException() : $"{data},{additional}";
}
