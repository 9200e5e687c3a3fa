/*
 * Holds the contraction tables that Locale picks by language. Forms are matched to prepositions by
 * position after a split at single spaces, so each row must keep the order of the prepositions and
 * mark gaps with "-".
 */
namespace Quarn.Content.QLocalization;

public static class Conjugators
{
    public static Conjugator De { get; } = new(
        "de-DE",
        "an bei in von zu",
        ("der", "am beim im vom zum"),
        ("die", "- - - - zur"),
        ("das", "ans beim ins vom zum"),
        ("den", "am beim im vom zum"));

    public static Conjugator Es { get; } = new("es-ES", "de a", ("el", "del al"));

    /// <summary>
    /// The split form depends on the next word: "de" with "des amis" gives "d'amis", with "des
    /// fleurs" it gives "de fleurs".
    /// </summary>
    public static Conjugator Fr { get; } = new(
        "fr-FR",
        "de à",
        ("le", "du au"),
        ("les", "des aux"),
        ("un", "d'un -"),
        ("une", "d'une -"),
        ("des", "d'|de -"));

    /// <summary>
    /// The article "l'" keeps its apostrophe, as Conjugate looks it up that way: "di" and "l'amico"
    /// give "dell'amico".
    /// </summary>
    public static Conjugator It { get; } = new(
        "it-IT",
        "a su con in di da",
        ("le", "alle sulle colle nelle delle dalle"),
        ("lo", "allo sullo collo nello dello dallo"),
        ("il", "al sul col nel del dal"),
        ("gli", "agli sugli cogli negli degli dagli"),
        ("l'", "all' sull' coll' nell' dell' dall'"),
        ("i", "ai sui coi nei dei dai"),
        ("la", "alla sulla colla nella della dalla"));

    public static Conjugator Pt { get; } = new(
        "pt-BR",
        "de em por a",
        ("o", "do no pelo ao"),
        ("a", "da na pela à"),
        ("os", "dos nos pelos aos"),
        ("as", "das nas pelas às"));
}
