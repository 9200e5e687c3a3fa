namespace Spirefold.Engine;

/// <summary>Icons that the program itself brings along. Templates keep them by name, so that a changed one shows everywhere and no copy fills the shape atlas.</summary>
public static class ProgramIcons
{
    private static readonly Dictionary<string, Icon> ByName = [];

    internal static IEnumerable<Icon> All => ByName.Values;

    /// <summary>Texts can show them from now on too.</summary>
    public static void Add(params IEnumerable<Icon> icons)
    {
        foreach (var icon in icons)
        {
            ByName.Add(icon.Name, icon);
            TextSprites.Register(icon);
        }
    }

    internal static bool Has(Icon icon) => ByName.TryGetValue(icon.Name, out var known) && known.Equals(icon);

    internal static Icon? Find(string name) => ByName.GetValueOrDefault(name);
}
