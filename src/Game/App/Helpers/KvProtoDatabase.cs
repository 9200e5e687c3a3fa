namespace Spirefold;

/// <summary>The running game's data, for code that nobody hands it to.</summary>
public static class KvProtoDatabase
{
    private static IProtoDatabase Database => GameComponent.Instance.ProtoDB;

    /// <summary>Never null: a missing setting has an empty text.</summary>
    public static ProtoSetting GetSetting(SettingName name) => Database.GetSetting(name) ?? new ProtoSetting(name.Id, "");

    public static T? GetDataByTypeAndId<T>(string id)
        where T : ProtoData => Database.GetDataByTypeAndId<T>(id);

    public static Dictionary<string, T> GetDataByType<T>()
        where T : ProtoData => Database.GetDataByTypeUncached<T>();
}
