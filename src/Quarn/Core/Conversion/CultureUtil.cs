using System.Globalization;

namespace Quarn.Core.Util;

public static class CultureUtil
{
    /// <summary>The shared culture of a language code, with or without a region; an unknown one throws.</summary>
    public static CultureInfo GetCultureInfo(string languageCode) => CultureInfo.GetCultureInfo(languageCode, predefinedOnly: true);
}
