/*
 * Holds a game data setting as a word list that follows the database. Each change of IsLoaded, and
 * the constructor itself, runs Refresh, which replaces the whole array; Dispose ends the
 * subscription.
 */
namespace Spirefold;

/// <summary>The words of a setting, read again whenever game data is loaded.</summary>
public sealed class SplitProtoSetting : IDisposable
{
    private static readonly char[] Splitters = [',', ' ', ';', '|', '\t'];

    private readonly IProtoDatabase protoDB;
    private readonly SettingName protoSettingID;

    public SplitProtoSetting(IProtoDatabase protoDB, SettingName protoSettingID)
    {
        (this.protoDB, this.protoSettingID) = (protoDB, protoSettingID);
        protoDB.IsLoaded.Changed += Refresh;
        Refresh(null, null);
    }

    public string[] stringArray { get; private set; } = [];

    public void Dispose() => protoDB.IsLoaded.Changed -= Refresh;

    /// <summary>
    /// Data not loaded, a missing setting and a null string all give an empty array, never null.
    /// "a, b;c" gives a, b and c, since empty pieces between splitters are dropped.
    /// </summary>
    private void Refresh(object? sender, EventArgs? args) =>
        stringArray = protoDB.IsLoaded.Value && protoDB.GetSetting(protoSettingID) is { } setting
            ? ((string?)setting)?.Split(Splitters, StringSplitOptions.RemoveEmptyEntries) ?? []
            : [];
}
