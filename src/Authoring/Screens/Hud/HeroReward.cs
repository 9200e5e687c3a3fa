using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Hud;

/// <summary>Below the counters: a hero's name, and what he has brought.</summary>
internal static class HeroReward
{
    private const float BelowCounters = 164;

    public static void AddTo(CanvasRect hud)
    {
        var place = CanvasRect.New(nameof(HeroReward), hud).Over();
        place.SceneObject.Add<HeroRewardViewModel>();
        place.SceneObject.Add<CanvasGroup>().TakesInput = false;
        var words = place.Panel("Words").At(Align.TopLeft, Theme.Margin, BelowCounters);
        words.Line("", Theme.Value).ShowsText("Heroes", nameof(HeroRewardViewModel.GetName));
        words.Picture(null, 52).Shows(nameof(HeroRewardViewModel.GetIcon));
        words.Line("", Theme.Value with { Color = Theme.GoodText }).Shows(nameof(HeroRewardViewModel.GetAmount), "+{0:N0}");
        place.ComesUp(nameof(HeroReward));
    }
}
