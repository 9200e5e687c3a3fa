using Quarn.Core.Util;

namespace Quarn.Payments.IAP.Impl;

/// <summary>For platforms without files.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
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
