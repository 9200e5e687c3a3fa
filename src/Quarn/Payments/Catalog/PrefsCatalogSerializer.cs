using Quarn.Core.Util;

namespace Quarn.Payments.IAP.Impl;

/// <summary>For platforms without files.</summary>
public sealed class PrefsCatalogSerializer(PreferencesBase prefs, string prefsKey) : JsonCatalogSerializerCommon
{
    protected override bool IsCatalogPresent() => prefs.HasKey(prefsKey);

    protected override string ReadCatalog() => prefs.GetString(prefsKey);

    protected override void WriteCatalog(string contents)
    {
        prefs.SetString(prefsKey, contents);
        prefs.Save();
    }
}
