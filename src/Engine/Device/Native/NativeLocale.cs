using System.Globalization;

namespace Spirefold.Engine;

internal sealed class NativeLocale(string code)
{
    public static NativeLocale GetDefault() => new(CultureInfo.CurrentUICulture.Name.Replace('-', '_'));

    public override string ToString() => code;
}
