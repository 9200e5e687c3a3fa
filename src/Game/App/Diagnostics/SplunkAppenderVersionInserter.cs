using Quarn.Qdk.Services.Log;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Each line of the remote log names the game's version, and that of the game server's rules once it is known.</summary>
public sealed class SplunkAppenderVersionInserter : LogServiceAppender.IEntryModifier
{
    public void Modify(IDictionary<string, string> entry)
    {
        entry["versionClient"] = Device.ApplicationVersion;
        if (ModelRoot.InstanceOrNull?.TransactionProcessor?.BatchLabel is { Length: > 0 } label)
        {
            entry["versionServer"] = label;
        }
    }
}
