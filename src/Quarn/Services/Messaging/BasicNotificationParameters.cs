using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Messaging;

/// <summary>A message made from a template of the service's.</summary>
public class BasicNotificationParameters
{
    protected BasicNotificationParameters(int templateId, IDictionary<string, object?>? templateParameters, string? locale) =>
        (TemplateId, TemplateParameters, Locale) = (templateId, templateParameters, locale);

    /// <summary>The service's number of it.</summary>
    public int TemplateId { get; }

    /// <summary>What takes the places in its text.</summary>
    public IDictionary<string, object?>? TemplateParameters { get; }

    /// <summary>The receiver's language, such as en_US.</summary>
    public string? Locale { get; }

    /// <summary>The message's JSON object. In a batch it names its recipient, whose player id the service expects under "qid".</summary>
    public virtual Dictionary<string, object?> ToDictionary(Pid? recipient)
    {
        var message = new Dictionary<string, object?> { ["template_id"] = TemplateId };
        AddPresent(message, "params", TemplateParameters);
        AddPresent(message, "locale", Locale);
        AddPresent(message, "qid", recipient?.ToString());
        return message;
    }

    protected static void AddPresent(Dictionary<string, object?> message, string key, object? value)
    {
        if (value is not null)
        {
            message[key] = value;
        }
    }

    public class Builder(int templateId)
    {
        public int TemplateId { get; set; } = templateId;

        public IDictionary<string, object?>? TemplateParameters { get; set; }

        public string? Locale { get; set; }

        public BasicNotificationParameters Build() => new(TemplateId, TemplateParameters, Locale);
    }
}
