using Spirefold.Engine;

namespace Spirefold.Authoring.Screens;

/// <summary>Fixed words of a screen. They stand in English where they are said; translations find them under <see cref="Bundle"/>.</summary>
internal static class FixedWords
{
    public const string Bundle = "Screens";

    /// <summary>What the label says in every language, by what it says in English.</summary>
    public static Label Says(this Label label, string english)
    {
        ScreenList.Say(english);
        label.Text = english;
        return label.Says(new TextName(Bundle, english));
    }

    /// <summary>A text of the game that has a name already.</summary>
    public static Label Says(this Label label, TextName text)
    {
        var words = label.SceneObject.Add<LocalizedText>();
        (words.LocPackage, words.LocKey) = (text.Bundle, text.Key);
        return label;
    }

    /// <summary>A button's face, or another part with a single label.</summary>
    public static CanvasRect Says(this CanvasRect part, string english)
    {
        part.Words().Says(english);
        return part;
    }
}
