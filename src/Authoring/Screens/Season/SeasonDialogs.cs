using Spirefold.Authoring.Screens.Cards;
using Spirefold.Authoring.Screens.Store;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Season;

/// <summary>What a season is, and what its pass brings.</summary>
internal static class SeasonDialogs
{
    public static ScreenContent Intro { get; } = new("BattlePassIntroDialog", BuildIntro, static () => BattlePassIntroController.Show(isFromFtue: false));

    public static ScreenContent Upsell { get; } = new("BattlePassUpsellDialog", BuildUpsell, static () => BattlePassUpsellController.Show());

    public static ScreenContent PassTip { get; } = new("BattlePassTierRewardTooltip", static () =>
    {
        var bubble = GenericTooltip.Bubble<BattlePassTierRewardTooltipViewModel>(460);
        bubble.Text("", Theme.Value).Says("Comes with the season pass");
        var buy = bubble.Row(0, Align.Center).ButtonFace("…", ButtonLook.Main).Calls(nameof(BattlePassTierRewardTooltipViewModel.PurchasePremium));
        buy.Words().Shows(nameof(BattlePassTierRewardTooltipViewModel.Price));
        buy.ShownWhen(nameof(BattlePassTierRewardTooltipViewModel.IsPremiumPurchaseable));
        return bubble.Parent!.SceneObject;
    });

    private static SceneObject BuildIntro()
    {
        var card = DialogCards.New<BattlePassIntroViewModel>();
        card.Crown(300).Picture(SeasonTrack.Point, 220).At(Align.Center);
        card.Centred(Theme.Title).Says("A season of 21 days");
        card.Fact(SeasonTrack.Point, "Tasks bring points: three new ones every day.");
        card.Fact(Icons.Gift, "Points lead from one reward to the next.");
        card.Fact(Icons.Clock, "Take yours before the season ends.");
        card.Answer(nameof(BattlePassIntroViewModel.Close)).Words().Says("Okay");
        return card.SceneObject;
    }

    private static SceneObject BuildUpsell()
    {
        var card = DialogCards.New<BattlePassUpsellViewModel>();
        var crate = CanvasRect.New("Crate", card.Crown(340)).Sized(10, 10).At(Align.Center, 0, -80);
        crate.ShowsCrate(nameof(BattlePassUpsellViewModel.LastPack), 330);
        card.Title(nameof(BattlePassUpsellViewModel.Close)).Says("Season pass");
        card.Fact(Icons.Gift, "A second reward with every step of this season.");
        card.Fact(Icons.Check, "You get those of every step so far at once.");
        var buy = card.Answer(nameof(BattlePassUpsellViewModel.PurchasePremium));
        buy.SceneObject.Name = "BuyPass";
        buy.Words().Shows(nameof(BattlePassUpsellViewModel.Price));
        return card.SceneObject;
    }
}
