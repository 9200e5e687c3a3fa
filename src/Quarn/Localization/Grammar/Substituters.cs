/*
 * Builds possessives by an ending or, in French, by a word in front; FastLocalizer applies them
 * through Locale.Substituter.
 */
namespace Quarn.Content.QLocalization;

/// <summary>The possessive forms of names.</summary>
public static class Substituters
{
    public static string Da(string name) => name.EndsWith('s') ? name + "'" : name + "s";

    /// <summary>
    /// The test is case-sensitive: "James" gives "James'", but "JAMES" gives "JAMES's".
    /// </summary>
    public static string En(string name) => name.EndsWith('s') ? name + "'" : name + "'s";

    public static string Fr(string name) => Vowels.OpenFrench(name) ? "d'" + name : "de " + name;

    /// <summary>
    /// Without the first case an empty name would become a lone "s".
    /// </summary>
    public static string No(string name) => name switch
    {
        "" => "",
        [.., 's' or 'x' or 'z'] => name + "'",
        _ => name + "s",
    };

    public static string Sv(string name) => name.EndsWith('s') ? name : name + "s";
}
