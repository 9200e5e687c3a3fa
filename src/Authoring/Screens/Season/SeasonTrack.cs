using System.Numerics;
using AdvancedTweenToolkit;
using Spirefold.Authoring.Screens.Store;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Season;

/// <summary>A step on the way through the season: above it the reward of the pass, below it the one for everyone.</summary>
internal static class SeasonTrack
{
    public const float Column = 258;
    public const float CellHeight = 250;
    public const float PathHeight = 84;

    /// <summary>Ticks on corners reach that far beyond the cells.</summary>
    public const float Edge = 30;

    /// <summary>Below the cells, for the light around what can be taken.</summary>
    public const float Foot = 36;

    public const float Height = Edge + (2 * CellHeight) + PathHeight + Foot;

    private const float CellWidth = 242;
    private const float PathWidth = 22;
    private const float NodeSize = 60;
    private const float BuildingSize = 164;

    /// <summary>A step's piece of the way reaches as far on, since the steps may stand apart.</summary>
    private const float Overlap = 34;

    private static readonly Color Gold = Color.Rgb(0xFFEFC9);
    private static readonly Color Brown = Color.Rgb(0x7A5A2E);

    public static Icon Point { get; } = Pictures.All.First(static i => i.Name == "icon_BPPoint");

    public static ScreenContent Tier { get; } = new("SeasonTier", static () =>
    {
        var column = CanvasRect.New("Tier").AsColumn(0, new Edges(0, 0, Edge, 0), Align.Top).Asking(Column, Height).Fitted();
        var tier = column.SceneObject.Add<BattlePassTierViewModel>();
        var premium = column.Group("Place").Asking(Column, CellHeight);
        AddPath(column.Group("Path").Asking(Column, PathHeight), tier);
        var free = column.Group("Place").Asking(Column, CellHeight);
        (tier.PremiumReward, tier.FreeReward) = (AddReward(premium, isPremium: true), AddReward(free, isPremium: false));
        tier.ProgressCompleteTweenClip = MakeRing(tier);
        return column.SceneObject;
    });

    /// <summary>On what a tap takes. Green means nothing else here.</summary>
    public static CanvasRect TakeMark(this CanvasRect card)
    {
        var tag = card.Tag("", Theme.GoodPlate).Says("Take").RectOf().Parent!.RectOf().At(Align.TopRight, -14, -12);
        tag.Require<LayoutSize>().IsOutside = true;
        var box = tag.SceneObject.Get<Box>()!;
        (box.LineWidth, box.LineColor) = (4, Theme.CardColor);
        return tag;
    }

    /// <summary>What the second row takes.</summary>
    public static void AddPass(CanvasRect place, bool isWide)
    {
        var pass = CanvasRect.New("Pass", place).Over(isWide ? default : new Edges(0, 16, 0, 0));
        pass.Fill(Gold, 32).TakesInput = true;
        var words = isWide ? pass.AsRow(28, new Edges(36, 24, 0, 0)) : pass.AsColumn(4, new Edges(20, 20, 26, 20), Align.Center);
        var text = isWide ? words.Column(2, Align.Left).Growing() : words;
        var align = isWide ? Align.Left : Align.Center;
        text.Line("", Theme.Value, align).Says("Season pass");
        text.Line("", Theme.Note with { Color = Brown }, align).Says("{count} rewards at once", new LocReplacement { ReplacementKey = "count", PropertyName = nameof(BattlePassRewardsViewModel.RewardsAtOnce) })
            .ShownWhen(nameof(BattlePassRewardsViewModel.OffersRewardsAtOnce));
        text.Line("", Theme.Note with { Color = Theme.GoodText }, align).Says("This row is yours").ShownWhen(nameof(BattlePassRewardsViewModel.IsPremiumPurchased));
        if (!isWide)
        {
            words.Space();
        }

        var till = words.Row(0, Align.Center);
        AddPrice("ShowPass", ButtonLook.Plain, nameof(BattlePassRewardsViewModel.CanPayPass));

        // As in the store: a quiet price, and how far the gems have come.
        var dear = AddPrice("SaveForPass", ButtonLook.Soft, nameof(BattlePassRewardsViewModel.IsPassTooDear));
        dear.Words().Color = Theme.Quiet;
        var bar = dear.ProgressBar(0, Theme.Gem, 170, 10).Shows(nameof(BattlePassRewardsViewModel.PassShareOfPrice)).At(Align.Bottom, 0, 10);
        bar.RectOf().Require<LayoutSize>().IsOutside = true;
        till.Picture(Icons.Check, 92, Brown).ShownWhen(nameof(BattlePassRewardsViewModel.IsPremiumPurchased));

        CanvasRect AddPrice(string name, ButtonLook look, string state)
        {
            var price = till.ButtonFace("…", look).Asking(230, 92).Calls(nameof(BattlePassRewardsViewModel.ShowUpsellDialog));
            price.SceneObject.Name = name;
            price.Words().Shows(nameof(BattlePassRewardsViewModel.PassPrice));
            return price.ShownWhen(state);
        }
    }

    private static void AddPath(CanvasRect place, BattlePassTierViewModel tier)
    {
        var whole = CanvasRect.New("Way", place).Sized(Column + Overlap, PathWidth).At(Align.Left);
        AddWay(whole, isLast: false);

        // It ends at the last number.
        AddWay(CanvasRect.New("Way", place).Sized(Column / 2, PathWidth).At(Align.Left), isLast: true);

        var node = CanvasRect.New("Node", place).Sized(NodeSize, NodeSize).At(Align.Center);
        tier.Node = node.SceneObject;
        AddNumber(isReached: true);
        AddNumber(isReached: false);

        // The player, beside the number that he has passed.
        var line = CanvasRect.New("Line", place).Sized(Column, PathWidth).At(Align.Left).ShownWhen(nameof(BattlePassTierViewModel.IsLastTier), false);
        var star = CanvasRect.New("Here", line).Sized(NodeSize, NodeSize).At(Align.Left);
        star.Pivot = new Vector2(0.5f);
        var glow = CanvasRect.New("Glow", star).Over();
        var light = glow.Fill(Color.White.WithAlpha(0), NodeSize / 2);
        (light.ShadowColor, light.ShadowOffset, light.ShadowSoftness) = (Theme.Accent, default, 44);
        glow.ShownWhen(nameof(BattlePassTierViewModel.ShouldShowProgressVfx));
        star.Picture(Point, NodeSize).At(Align.Center);
        star.SceneObject.Add<UITransformBinder>().Binds = [new(nameof(BattlePassTierViewModel.Way), TransformComponent.Position, VectorComponent.X, Column)];
        star.ShownWhen(nameof(BattlePassTierViewModel.IsBetween));

        void AddWay(CanvasRect way, bool isLast)
        {
            way.Fill(Theme.Inset);
            var done = CanvasRect.New("Done", way).Over(new Edges(-3, 0, 0, 0));
            done.Pivot = new Vector2(0, 0.5f);
            done.Fill(Theme.Accent);
            done.SceneObject.Add<UITransformBinder>().Binds = [new(nameof(BattlePassTierViewModel.Way), TransformComponent.Scale, VectorComponent.X)];
            way.ShownWhen(nameof(BattlePassTierViewModel.IsLastTier), isLast);
        }

        void AddNumber(bool isReached)
        {
            var face = CanvasRect.New(isReached ? "Reached" : "Ahead", node).Over();
            var box = face.Fill(isReached ? Theme.Accent : Theme.CardColor, NodeSize / 2);
            (box.LineWidth, box.LineColor) = (6, isReached ? Theme.CardColor : Color.Rgb(0xD3DFE6));
            face.Line("", Theme.Note with { Weight = FontWeight.Bold, Color = isReached ? Theme.CardColor : Theme.Quiet }, Align.Center).Over().Shows(nameof(BattlePassTierViewModel.Number));
            face.ShownWhen(nameof(BattlePassTierViewModel.TierRequirementReached), isReached);
        }
    }

    private static BattlePassTierRewardViewModel AddReward(CanvasRect place, bool isPremium)
    {
        var slot = CanvasRect.New("Reward", place).Sized(CellWidth, CellHeight).At(Align.Center);
        var reward = slot.SceneObject.Add<BattlePassTierRewardViewModel>();
        var cell = CanvasRect.New("Cell", slot).Over();
        cell.Fill(isPremium ? Gold : Theme.Inset, 32);
        var ready = CanvasRect.New("Ready", cell).Over();
        var frame = ready.Fill(Theme.CardColor, 32);
        (frame.LineWidth, frame.LineColor, frame.ShadowColor, frame.ShadowOffset, frame.ShadowSoftness) = (8, Theme.GoodPlate, Theme.Good.WithAlpha(0.5f), default, 34);
        ready.ShownWhen(nameof(BattlePassTierRewardViewModel.IsCollectable));

        // What can be taken hops now and then.
        var hop = CanvasRect.New("Model", cell).Over();
        var tilt = CanvasRect.New("Tilt", hop).Over();
        hop.HopsWhen(nameof(BattlePassTierRewardViewModel.IsCollectable));
        var crate = CanvasRect.New("Crate", tilt).Sized(10, 10).At(Align.Bottom, 0, 104);
        crate.ShowsCrate(nameof(BattlePassTierRewardViewModel.ModelId), 184);
        crate.ShownWhen(nameof(BattlePassTierRewardViewModel.HasModel));
        CanvasRect.New("Building", tilt).Sized(BuildingSize, BuildingSize).At(Align.Center, 0, 36).ShowsBuilding(nameof(BattlePassTierRewardViewModel.BuildingId)).Turning(BuildingSize)
            .ShownWhen(nameof(BattlePassTierRewardViewModel.IsBuilding));
        CanvasRect.New("Hero", tilt).Sized(170, 180).At(Align.Center, 0, 36).ShowsHero(nameof(BattlePassTierRewardViewModel.HeroCitizenId), "").ShownWhen(nameof(BattlePassTierRewardViewModel.IsHero));

        var amount = cell.Line("", Theme.Value, Align.Center).Sized(CellWidth - 16, 48).At(Align.Bottom, 0, 10);
        amount.Shows(nameof(BattlePassTierRewardViewModel.GrantQuantity));
        var veil = CanvasRect.New("Taken", cell).Over();
        veil.Fill((isPremium ? Gold : Theme.Inset).WithAlpha(0.7f), 32);
        veil.Picture(Icons.Check, 76, Theme.Quiet).At(Align.Center);
        veil.ShownWhen(nameof(BattlePassTierRewardViewModel.IsCollected));
        AddNews(cell, isPremium ? Gold : Theme.Inset);
        cell.TakeMark().ShownWhen(nameof(BattlePassTierRewardViewModel.IsCollectable));

        cell.SceneObject.Add<HitArea>();
        cell.Calls(nameof(BattlePassTierRewardViewModel.Tap)).SceneObject.Add<PressEffect>();
        (reward.InfoTooltipContainer, reward.PurchaseTooltipContainer) = (cell, cell);
        return reward;
    }

    /// <summary>What has just been taken, and where it is now.</summary>
    private static void AddNews(CanvasRect cell, Color ground)
    {
        var news = CanvasRect.New("News", cell).Over();
        news.Fill(ground, 32);
        news.ShownWhen(nameof(BattlePassTierRewardViewModel.HasNewPlace));
        var words = CanvasRect.New("Words", news).Over().AsColumn(8, new Edges(12), Align.Center);
        words.Picture(Icons.Check, 64, Theme.GoodText);
        words.Text("", Theme.Note with { Color = Theme.Ink, Weight = FontWeight.Bold }).Shows(nameof(BattlePassTierRewardViewModel.NameOfTaken)).Alignment = Align.Center;
        words.Line("", Theme.Note, Align.Center).Shows(nameof(BattlePassTierRewardViewModel.NewPlace));
    }

    /// <summary>The number swells, and its rewards with it.</summary>
    private static AdvancedTweenClip MakeRing(BattlePassTierViewModel tier)
    {
        var clip = tier.SceneObject.Add<AdvancedTweenClip>();
        Swell(tier.Node!.Transform, 1.7f, 0.45f);
        Swell(tier.FreeReward!.Transform, 1.1f, 0.35f);
        Swell(tier.PremiumReward!.Transform, 1.1f, 0.35f);
        return clip;

        void Swell(Transform part, float size, float seconds) => clip.Tweens.Add(new AdvancedTween
        {
            TweenType = AdvancedTween.Type.Scale,
            TransformTargets = [part],
            VectorValue = new Vector3(size),
            Duration = seconds,
            UseEaseCurve = true,
            EaseCurve = Curve.Through((0, 0), (0.3f, 1), (0.65f, -0.2f), (1, 0)),
            ReturnToStart = true,
        });
    }
}
