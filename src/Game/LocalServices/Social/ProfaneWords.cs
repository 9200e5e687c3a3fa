namespace Spirefold;

/// <summary>What nobody should have to read in a name. In small letters without accents.</summary>
internal static class ProfaneWords
{
    /// <summary>Also bad with an ending.</summary>
    public static readonly string[] Stems =
        ["bitch", "bullshit", "cunt", "faggot", "fuck", "jerkoff", "motherfuck", "nigga", "nigger", "shit", "slut", "twat", "wank", "whore"];

    public static readonly string[] Words =
    [
        "arse", "arsehole", "ass", "asses", "asshole", "assholes", "bastard", "bastards", "bollocks", "cock", "cocks", "cocksucker", "dickhead", "dildo",
        "fag", "fags", "fuk", "hitler", "jackass", "kike", "nazi", "nazis", "paki", "piss", "porn", "prick", "pricks", "pussy", "rape", "rapist", "retard", "spic", "tit",
        "tits", "tranny",
        "arschloch", "fick", "ficken", "ficker", "fotze", "hurensohn", "scheisse", "schlampe", "wichser",
        "connard", "connasse", "encule", "merde", "putain", "salope",
        "cabron", "gilipollas", "hijoputa", "maricon", "mierda", "pendejo", "puta", "puto",
        "cazzo", "merda", "puttana", "stronzo", "vaffanculo", "caralho",
    ];
}
