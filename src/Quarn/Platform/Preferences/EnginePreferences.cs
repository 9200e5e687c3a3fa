using System.Globalization;
using Quarn.Core.ErrorHandling;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Spirefold.Engine;

namespace Quarn.Core.EngineUtil;

/// <summary>
/// The engine's preferences, which outlive the process. They know ints, floats and texts only:
/// longs and doubles are kept as invariant texts, bools as 1 and 0.
/// </summary>
public class EnginePreferences : PreferencesBase
{
    private bool isChanged;

    public override bool IsChanged => isChanged;

    public override int GetInt(string key, int defaultVal) => IsValid(key) ? Preferences.GetInt(key, defaultVal) : defaultVal;

    public override float GetFloat(string key, float defaultVal) => IsValid(key) ? Preferences.GetFloat(key, defaultVal) : defaultVal;

    public override string GetString(string key, string defaultVal) => IsValid(key) ? Preferences.GetText(key, defaultVal) : defaultVal;

    /// <summary>A text that is no such number is logged and counts as missing.</summary>
    public override long GetLong(string key, long defaultVal)
    {
        if (!IsValid(key) || Preferences.GetText(key, null) is not { } text)
        {
            return defaultVal;
        }

        try
        {
            return long.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);
        }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            Log<EnginePreferences>.Error("FormatException: {0}. Stack trace: {1}", e.Message, e.StackTrace);
            return defaultVal;
        }
    }

    public override double GetDouble(string key, double defaultVal) =>
        IsValid(key) && StringUtil.TryParseInvariant(Preferences.GetText(key, null), out double value) ? value : defaultVal;

    public override bool GetBool(string key, bool defaultVal = false) => GetInt(key, defaultVal ? 1 : 0) != 0;

    public override void SetInt(string key, int val) => Change(key, () => Preferences.Set(key, val));

    public override void SetFloat(string key, float val) => Change(key, () => Preferences.Set(key, val));

    public override void SetString(string key, string val) => Change(key, () => Preferences.Set(key, val));

    public override void SetLong(string key, long val) => SetString(key, val.ToString(CultureInfo.InvariantCulture));

    public override void SetDouble(string key, double val) => SetString(key, val.ToString("R", CultureInfo.InvariantCulture));

    public override void SetBool(string key, bool val) => SetInt(key, val ? 1 : 0);

    public override bool HasKey(string key) => IsValid(key) && Preferences.Has(key);

    public override void DeleteKey(string key) => Change(key, () => Preferences.Delete(key));

    public override void DeleteAll()
    {
        Preferences.DeleteAll();
        isChanged = true;
    }

    public override void Save()
    {
        Preferences.Save();
        isChanged = false;
    }

    private static bool IsValid(string key) => Preconditions.NotNullOrEmpty(key, nameof(key));

    private void Change(string key, Action change)
    {
        if (IsValid(key))
        {
            change();
            isChanged = true;
        }
    }
}
