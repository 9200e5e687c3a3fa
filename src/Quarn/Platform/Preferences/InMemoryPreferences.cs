namespace Quarn.Core.Util;

/// <summary>Preferences that end with the process. A key holds one value; read as another type, it counts as missing.</summary>
public class InMemoryPreferences : PreferencesBase
{
    private bool isChanged;

    protected Dictionary<string, object> Values => field ??= Load();

    public override bool IsChanged => isChanged;

    public override int GetInt(string key, int defaultVal) => Get(key, defaultVal);

    public override long GetLong(string key, long defaultVal) => Get(key, defaultVal);

    public override float GetFloat(string key, float defaultVal) => Get(key, defaultVal);

    public override double GetDouble(string key, double defaultVal) => Get(key, defaultVal);

    public override string GetString(string key, string defaultVal) => Get(key, defaultVal);

    public override bool GetBool(string key, bool defaultVal = false) => Get(key, defaultVal);

    public override void SetInt(string key, int val) => Set(key, val);

    public override void SetLong(string key, long val) => Set(key, val);

    public override void SetFloat(string key, float val) => Set(key, val);

    public override void SetDouble(string key, double val) => Set(key, val);

    public override void SetString(string key, string val) => Set(key, val);

    public override void SetBool(string key, bool val) => Set(key, val);

    public override bool HasKey(string key) => Values.ContainsKey(key);

    public override void DeleteKey(string key)
    {
        Values.Remove(key);
        isChanged = true;
    }

    public override void DeleteAll()
    {
        Values.Clear();
        isChanged = true;
    }

    public override void Save() => isChanged = false;

    /// <summary>What there is already. Called at the first use.</summary>
    protected virtual Dictionary<string, object> Load() => [];

    private T Get<T>(string key, T defaultVal) => Values.TryGetValue(key, out var value) && value is T match ? match : defaultVal;

    private void Set(string key, object val)
    {
        Values[key] = val;
        isChanged = true;
    }
}
