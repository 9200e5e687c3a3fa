/*
 * Checks how locale codes are resolved, how the current locale changes, which conventions a Locale
 * takes from its culture, and how the device's culture becomes a code. The selector tests build
 * their own LocaleSelector, so registrations do not leak between them. The device test changes the
 * thread's UI culture and puts it back.
 */
using System.Globalization;

namespace Quarn.Content.QLocalization;

public class LocaleTests
{
    [Fact]
    public void ACodeFindsItsLocaleOrOneOfItsLanguage()
    {
        var selector = new LocaleSelector();
        var chinese = new Locale("zh_hans");
        selector.RegisterLocale(chinese);
        selector.RegisterLocaleOverride("zh_cn", "zh_hans");

        // A new selector already holds en_US, which stands in for the unregistered en_GB. The bare
        // language "en" finds nothing, though.
        Assert.Equal("en_US", selector.GetLocale("en_GB")?.Code);
        Assert.Null(selector.GetLocale("en"));
        Assert.Null(selector.GetLocale("de_DE"));
        Assert.Same(chinese, selector.GetLocale("zh_CN_hans"));
    }

    [Fact]
    public void OnlyAKnownCodeChangesTheLocale()
    {
        var selector = new LocaleSelector(new Locale("de_DE"));
        var changes = new List<string>();
        // The handler reads CurrentLocale while the event is raised, so the expected texts also
        // prove that the locale is switched before listeners are told.
        selector.LocaleChanged += (_, change) => changes.Add($"{change.PrevLocale}>{selector.CurrentLocale}");
        selector.RegisterLocale(new Locale("fr_FR"));

        Assert.Equal("de_DE", selector.ChangeLocale("xx_XX").Code);
        selector.ChangeLocale("fr_FR");
        selector.ChangeLocale("fr_FR");

        // The unknown code left the locale alone and raised no event, whereas choosing the current
        // locale again did raise one.
        Assert.Equal(["de_DE>fr_FR", "fr_FR>fr_FR"], changes);
    }

    [Fact]
    public void ALocaleHasTheConventionsOfItsCulture()
    {
        Assert.Equal("1,5", 1.5.ToString(new Locale("de_DE").Culture));
        Assert.Equal("ม.ค.", new Locale("th_th").Culture.DateTimeFormat.GetAbbreviatedMonthName(1));
        Assert.True(new Locale("he_IL").IsRtl);
        // ThrowsAny also accepts derived types, such as the CultureNotFoundException that .NET
        // throws for unknown cultures.
        Assert.ThrowsAny<ArgumentException>(() => new Locale("x"));
        Assert.ThrowsAny<ArgumentException>(() => new Locale("xx_QQ"));
    }

    [Fact]
    public void TheDeviceTellsItsLocale()
    {
        var culture = CultureInfo.CurrentUICulture;
        try
        {
            // The code comes out with underscores and an upper-case script part, unlike the
            // culture's own name zh-Hans-CN.
            CultureInfo.CurrentUICulture = CultureInfo.GetCultureInfo("zh-Hans-CN");
            Assert.Equal("zh_HANS_CN", DeviceLocale.GetDeviceLocaleCode());
        }
        finally
        {
            CultureInfo.CurrentUICulture = culture;
        }
    }
}
