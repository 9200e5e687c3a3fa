namespace Quarn.Qdk.Services.Messaging;

/// <summary>A message made from a template of the service's.</summary>
/// <param name="TemplateId">The service's number of it.</param>
/// <param name="Locale">The receiver's language, such as en_US.</param>
/// <param name="TemplateParameters">What takes the places in its text.</param>
public sealed record PushNotificationParameters(int TemplateId, string? Locale, IReadOnlyDictionary<string, string> TemplateParameters)
{
    /// <summary>Comes back when the receiver opens the message.</summary>
    public IReadOnlyDictionary<string, string> ExtraData { get; init; } = new Dictionary<string, string>();
}
