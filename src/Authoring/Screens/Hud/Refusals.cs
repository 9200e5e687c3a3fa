using Spirefold.Authoring.Screens.Lessons;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Hud;

/// <summary>Says for a moment why something doesn't stay where the player wants it.</summary>
internal static class Refusals
{
    public static void AddTo(CanvasRect hud)
    {
        Add("cannotAffordError", "Not enough coins yet: you earn {rate} an hour", new LocReplacement { ReplacementKey = "rate", PropertyName = nameof(CurrencyTrackingViewModel.CurrencyRateText) });
        Add("buildZoneError", "It needs free ground in your city");
        Add("lotError", "No other good lot by a road is free near here");
        Add("likeError", "Hearts go on buildings: drop it on one");

        void Add(string id, string words, params LocReplacement[] values)
        {
            // Below the counters, clear of what the merge mode or an advisor has to say.
            var place = CanvasRect.New(id, hud).Over();
            place.SceneObject.Add<CanvasGroup>().TakesInput = false;
            var room = CanvasRect.New("Room", place).Over();
            var inset = room.SceneObject.Add<ShapedInset>();
            (inset.Wide, inset.Upright) = (new Edges(0, 0, AdvisorToaster.WideBottom, 0), new Edges(0, 0, AdvisorToaster.UprightBottom, 0));
            var banner = room.Panel("Words").At(Align.Top, 0, Theme.Gap);
            if (values.Length > 0)
            {
                banner.SceneObject.Add<CurrencyTrackingViewModel>();
            }

            banner.Line("", Theme.Value with { Color = Theme.Warning }).Says(words, values);
            place.ComesUp(id);
        }
    }
}
