namespace Spirefold.Engine;

/// <summary>The small pictures that texts name by <c>&lt;sprite name="coin"&gt;</c>, or by their number in the order of registration. The program's own icons come first.</summary>
public static class TextSprites
{
    private static readonly Dictionary<string, Sprite> ByName = [];
    private static readonly List<Sprite> InOrder = [];

    /// <summary>A later sprite of the same name takes the earlier one's place.</summary>
    public static void Register(Sprite sprite)
    {
        if (ByName.TryGetValue(sprite.Name, out var old))
        {
            InOrder[InOrder.IndexOf(old)] = sprite;
        }
        else
        {
            InOrder.Add(sprite);
        }

        ByName[sprite.Name] = sprite;
    }

    /// <summary>Asked for a name that is not registered: the pictures of the content need not be loaded before a text shows them.</summary>
    public static Func<string, Sprite?>? FindElsewhere { get; set; }

    public static Sprite? Find(string name) => ByName.GetValueOrDefault(name) ?? FindElsewhere?.Invoke(name);

    public static Sprite? At(int index) => index >= 0 && index < InOrder.Count ? InOrder[index] : null;

    /// <summary>Only the program's own icons stay.</summary>
    internal static void Restart()
    {
        ByName.Clear();
        InOrder.Clear();
        foreach (var icon in ProgramIcons.All)
        {
            Register(icon);
        }
    }
}
