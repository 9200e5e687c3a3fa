using System.Reflection;
using Quarn.Content.QLocalization;
using Spirefold.Authoring.Models;
using Spirefold.Authoring.Screens.Hud;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens;

/// <summary>All screens of the game.</summary>
internal static class ScreenList
{
    private static readonly SortedDictionary<string, LocText> Said = new(StringComparer.Ordinal);

    public static IReadOnlyList<ScreenContent> All { get; } =
    [
        .. from type in typeof(ScreenList).Assembly.GetTypes()
           from property in type.GetProperties(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
           where property.PropertyType == typeof(ScreenContent)
           let screen = (ScreenContent)property.GetValue(null)!
           orderby screen.Name
           select screen,
    ];

    public static ModelBundle Bundle { get; } = new("screens", static bundle =>
    {
        foreach (var screen in All)
        {
            bundle.Add(screen.Template);
        }

        foreach (var reward in HudBlips.All.Concat(Flights.Icons))
        {
            bundle.Add(reward);
        }
    });

    public static IEnumerable<ProtoPrefab> Records => All.Select(static s => new ProtoPrefab { id = s.Name, prefabPath = s.Name });

    /// <summary>The words that the templates say themselves, by <see cref="FixedWords.Bundle"/>.</summary>
    public static TextBundle Texts
    {
        get
        {
            foreach (var screen in All)
            {
                _ = screen.Template;
            }

            var texts = new TextBundle();
            foreach (var (key, text) in Said)
            {
                texts[key] = text;
            }

            return texts;
        }
    }

    /// <summary>Texts that templates ask for by name, and that don't exist.</summary>
    public static IEnumerable<string> FindMissingTexts(PackageContents package) =>
        from screen in All
        from text in screen.Template.GetAllBelow<LocalizedText>(includeInactive: true)
        where !package.HasText(text.LocPackage, text.LocKey)
        select $"{screen.Name} says {text.LocPackage}/{text.LocKey}, which is no text.";

    internal static void Say(string english) => Said[english] = english;
}
