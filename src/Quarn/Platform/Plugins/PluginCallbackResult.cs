using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;

namespace Quarn.Core.EngineUtil;

/// <summary>A native plug-in's answer. Each view of data and error is null when the plug-in sent another kind of value.</summary>
public class PluginCallbackResult
{
    private readonly object? data;
    private readonly object? error;

    public PluginCallbackResult(string? callbackId, object? data, object? error)
    {
        if (Preconditions.NotNullOrEmpty(callbackId, nameof(callbackId)))
        {
            (CallbackId, this.data, this.error) = (callbackId, data, error);
        }
    }

    public string? CallbackId { get; }

    public string? Data => data as string;

    public string? DataAsString => Data;

    public IDictionary<string, object?>? DataAsDictionary => data as IDictionary<string, object?>;

    public IList<object?>? DataAsList => data as IList<object?>;

    public string? Error => error as string;

    public string? ErrorAsString => Error;

    public IDictionary<string, object?>? ErrorAsDictionary => error as IDictionary<string, object?>;

    public IList<object?>? ErrorAsList => error as IList<object?>;

    /// <summary>Whatever kind of value the error is.</summary>
    public bool HasError => error is not null;

    /// <summary>The answer with its texts only; null without data, empty when it can't be written.</summary>
    public string? AsJsonString
    {
        get
        {
            if (!Preconditions.NotNull(data, nameof(data)))
            {
                return null;
            }

            try
            {
                return Json.Serialize(new Dictionary<string, object?> { ["callbackId"] = CallbackId, ["data"] = Data, ["error"] = Error });
            }
            catch (Exception e)
            {
                Log<PluginCallbackBridge>.Error(e, "PluginCallbackResult AsJsonString serialize failed");
                return "";
            }
        }
    }

    public override string? ToString() => AsJsonString;
}
