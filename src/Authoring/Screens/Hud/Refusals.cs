using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Hud;

/// <summary>Says for a moment why a building doesn't stay where the player wants it.</summary>
internal static class Refusals
{
    public static void AddTo(CanvasRect hud)
    {
        Add("cannotAffordError", "Not enough coins yet: tap cars for more");
        Add("buildZoneError", "It needs free ground in your city");

        void Add(string id, string words)
        {
            // Below the counters, clear of what the merge mode has to say.
            var place = CanvasRect.New(id, hud).Over();
            place.SceneObject.Add<CanvasGroup>().TakesInput = false;
            var banner = place.Panel("Words").At(Align.Top, 0, Theme.Margin + HudParts.CounterHeight + Theme.Gap);
            banner.Line("", Theme.Value with { Color = Theme.Warning }).Says(words);
            place.ComesUp(id);
        }
    }
}
