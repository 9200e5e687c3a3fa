using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Track;

/// <summary>A key by which the tracking service knows a message again.</summary>
public sealed class SendKeyResult : Result
{
    public SendKeyResult(string? sendKey) => SendKey = sendKey;

    public SendKeyResult(ErrorInfo errorInfo)
        : base(errorInfo)
    {
    }

    public string? SendKey { get; }
}
