using Quarn.Core.EngineUtil;
using Quarn.Core.Util;
using Spirefold.Engine;

namespace Quarn.Tests.Platform;

public class PreferencesTests
{
    public static TheoryData<PreferencesBase> Stores => [new InMemoryPreferences(), new EnginePreferences()];

    [Theory]
    [MemberData(nameof(Stores))]
    public void KeepsEveryTypeExactly(PreferencesBase preferences)
    {
        using var host = new HeadlessHost();
        const long TooFineForADouble = (1L << 53) + 1;

        preferences.SetInt("int", -5);
        preferences.SetLong("long", TooFineForADouble);
        preferences.SetFloat("float", 0.1f);
        preferences.SetDouble("double", 0.5);
        preferences.SetString("text", "");
        preferences.SetBool("bool", true);

        Assert.Equal((-5, TooFineForADouble, 0.1f), (preferences.GetInt("int"), preferences.GetLong("long"), preferences.GetFloat("float")));
        Assert.Equal((0.5, "", true), (preferences.GetDouble("double"), preferences.GetString("text", "?"), preferences.GetBool("bool")));
        Assert.Equal((7, 8L, 9.5f), (preferences.GetInt("no", 7), preferences.GetLong("no", 8), preferences.GetFloat("no", 9.5f)));
        Assert.Equal((0.5, "", true), (preferences.GetDouble("no", 0.5), preferences.GetString("no"), preferences.GetBool("no", true)));
        Assert.Equal(3, preferences.GetInt("text", 3));

        Assert.True(preferences.IsChanged);
        preferences.Save();
        Assert.False(preferences.IsChanged);
        preferences.DeleteKey("int");
        Assert.True(preferences.IsChanged);
        Assert.Equal((false, true), (preferences.HasKey("int"), preferences.HasKey("long")));
        preferences.DeleteAll();
        Assert.False(preferences.HasKey("long"));
    }

    [Fact]
    public void StoredTextsKeepTheirForms()
    {
        using var host = new HeadlessHost();
        var preferences = new EnginePreferences();

        preferences.SetDouble("double", 0.1);
        preferences.SetLong("long", -12);
        Assert.Equal(("0.1", "-12"), (preferences.GetString("double"), preferences.GetString("long")));

        preferences.SetString("long", "twelve");
        Assert.Equal(4, preferences.GetLong("long", 4));
        preferences.SetString("long", "99999999999999999999");
        Assert.Equal(4, preferences.GetLong("long", 4));
    }

    [Fact]
    public void AnEmptyKeyChangesNothing()
    {
        using var host = new HeadlessHost();
        var preferences = new EnginePreferences();

        preferences.SetInt("", 1);
        preferences.DeleteKey("");

        Assert.Equal((7, false, false), (preferences.GetInt("", 7), preferences.HasKey(""), preferences.IsChanged));
    }
}
