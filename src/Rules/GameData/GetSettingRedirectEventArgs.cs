namespace Spirefold;

public sealed class GetSettingRedirectEventArgs(string settingId) : EventArgs
{
    public string SettingId { get; } = settingId ?? throw new ArgumentNullException(nameof(settingId));

    /// <summary>The answer; while it is null, the database's own setting counts.</summary>
    public ProtoSetting? Result { get; set; }
}
