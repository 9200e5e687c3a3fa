using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Store;

/// <summary>A crate is opened, and its cards come out of it one by one.</summary>
internal static class GrantResult
{
    private const float Width = 640;
    private const float Height = 800;
    private const float ButtonWidth = 380;

    private static readonly Color Night = Color.Rgb(0x102A3D);

    public static ScreenContent Screen { get; } = new(nameof(GrantResult), Build, static () => Samples.OpenCrate("pack_gold"));

    public static ScreenContent Card { get; } = new("GrantResultCard", BuildCard);

    private static SceneObject Build()
    {
        var screen = CanvasRect.New("GrantResult").Over();
        var reveal = screen.SceneObject.Add<GrantResultViewModel>();
        var light = AddLight(screen);

        var table = CanvasRect.New("Table", screen).Over();
        var places = table.SceneObject.Add<CardTable>();
        places.Light = light;
        places.Crate = CanvasRect.New("Crate", table).Sized(10, 10).At(Align.Center, 0, -280);
        places.Crate.ShowsCrate(nameof(GrantResultViewModel.PackId), 620, nameof(GrantResultViewModel.IsOpening), nameof(GrantResultViewModel.CountLeft));
        reveal.LootPackOpenAnimator = places.Crate.SceneObject.Add<Animator>();
        reveal.LootPackOpenAnimator.Controller = StoreMoves.Crate;
        (reveal.LootPackOpenAnimatorEvent, reveal.LootPackOpenAnimatorEventDuration) = (StoreMoves.Open, StoreMoves.SecondsToOpen);
        places.Cards = CanvasRect.New("Cards", table).Sized(0, 0).At(Align.Center).Lists(nameof(GrantResultViewModel.CardConfigs), Card);

        // A tap anywhere goes on, up to the last card.
        CanvasRect.New("Touch", screen).Over().SceneObject.Add<HitArea>().RectOf().Calls(nameof(GrantResultViewModel.Touch));

        places.Count = screen.Column(0, Align.Center).At(Align.Bottom, 0, 178);
        places.Count.Line("", Theme.Title with { Color = Color.White }, Align.Center).Shows(nameof(GrantResultViewModel.LeftText));

        // Whatever comes beside it, it stays under a finger that taps on.
        var next = screen.ButtonFace("…", ButtonLook.Main).Sized(ButtonWidth, Theme.ButtonHeight).At(Align.Bottom, 0, 48).Calls(nameof(GrantResultViewModel.Next));
        next.SceneObject.Name = "NextCard";
        next.Words().Shows(nameof(GrantResultViewModel.NextText));
        var all = screen.ButtonFace("…", ButtonLook.Plain).Sized(ButtonWidth, Theme.ButtonHeight).At(Align.Bottom, -ButtonWidth - 24, 48);
        all.Says("Show all cards").Calls(nameof(GrantResultViewModel.TurnAll)).ShownWhen(nameof(GrantResultViewModel.CanTurnAll));
        return screen.SceneObject;
    }

    // No word of the city or the store shines through. Rays in the colour of the card come from behind it.
    private static CanvasRect AddLight(CanvasRect screen)
    {
        var night = CanvasRect.New("Night", screen).Over();
        night.SceneObject.Add<Box>().Color = Night;
        night.SceneObject.Add<ClipArea>();
        var light = CanvasRect.New("Light", night).Sized(10, 10).At(Align.Center, 0, 60);
        light.SceneObject.Add<CanvasGroup>().Alpha = 0.2f;
        var rays = light.Rays(3400, Color.White);
        rays.SceneObject.Add<UIColorBinder>().BindProperty = nameof(GrantResultViewModel.LightColor);
        var turn = rays.SceneObject.Add<LinearController>();
        (turn.StopValue, turn.MinSpeedSeconds, turn.MaxSpeedSeconds) = (new Vector3(0, 0, 360), 60, 60);
        return light;
    }

    private static SceneObject BuildCard()
    {
        var card = CanvasRect.New("Card").Sized(Width, Height);
        var view = card.SceneObject.Add<GrantResultCardViewModel>();
        view.CardOpenAnimator = card.SceneObject.Add<Animator>();
        view.CardOpenAnimator.Controller = StoreMoves.Card;
        (view.CardOpenAnimatorEvent, view.CardOpenAnimatorEventDuration) = (StoreMoves.Open, StoreMoves.SecondsToTurn);

        var glow = CanvasRect.New("Glow", card).Over(new Edges(20));
        var light = glow.Fill(Color.White.WithAlpha(0), 56);
        (light.ShadowOffset, light.ShadowSoftness) = (default, 110);
        glow.SceneObject.Add<UIGlowBinder>().BindProperty = nameof(GrantResultCardViewModel.RarityColor);

        AddBack(card);
        AddFace(card);
        return card.SceneObject;
    }

    /// <summary>Its edge tells how rare it is, a moment before it turns.</summary>
    private static void AddBack(CanvasRect card)
    {
        var back = CanvasRect.New("Back", card).Over();
        back.Fill(Color.White, 56).SceneObject.Add<UIColorBinder>().BindProperty = nameof(GrantResultCardViewModel.RarityColor);
        CanvasRect.New("Paper", back).Over(new Edges(22)).Fill(Theme.CardColor, 40);
        CanvasRect.New("Ground", back).Over(new Edges(44)).Fill(Color.Rgb(0x3F8FA8), 26);
        back.Picture(Icons.Home, 300, Color.Rgb(0xD6EEF4)).At(Align.Center);
    }

    private static void AddFace(CanvasRect card)
    {
        var face = CanvasRect.New("Face", card).Over();
        var entry = face.SceneObject.Add<GrantResultEntryViewModel>();
        face.SceneObject.Add<ViewModelBinder>().BindProperties = [new(nameof(GrantResultCardViewModel.GrantResult))];
        face.Fill(Theme.CardColor, 56);

        var ground = CanvasRect.New("Ground", face).Over(new Edges(22, 22, 22, 196));
        ground.Fill(Color.Rgb(0xD6EEF4), 38).SceneObject.Add<UIColorBinder>().BindProperty = nameof(GrantResultEntryViewModel.ColorHeaderAccent);
        var view = CanvasRect.New("View", ground).Over();
        view.SceneObject.Add<ClipArea>().Radius = 38;
        view.Rays(1500, Color.White.WithAlpha(0.5f)).At(Align.Center, 0, 60);
        AddHill(760, -260, -420, 0xB9DC93);
        AddHill(900, 300, -520, 0xA4D07A);
        AddHill(1200, 0, -700, 0x8CC35F);

        // Its roof breaks the card's edge.
        var model = CanvasRect.New("Model", face).Sized(Width, Height).At(Align.Center);
        CanvasRect.New("Building", model).Sized(780, 760).At(Align.Top, 0, -250).ShowsFront(nameof(GrantResultEntryViewModel.BuildingId)).ShownWhen(nameof(GrantResultEntryViewModel.IsBuilding));
        CanvasRect.New("Hero", model).Sized(520, 620).At(Align.Top, 0, -40).ShowsHero(nameof(GrantResultEntryViewModel.HeroId), "").ShownWhen(nameof(GrantResultEntryViewModel.IsHero));
        model.Picture(Icons.Gift, 360).At(Align.Center, 0, 110).Shows(nameof(GrantResultEntryViewModel.Icon)).ShownWhen(nameof(GrantResultEntryViewModel.IconExists));

        var words = face.Column(10, Align.Center).At(Align.Bottom, 0, 28);
        words.Line("", Theme.Title, Align.Center).Shows(nameof(GrantResultEntryViewModel.TitleWithQuantity));
        var row = words.Row(14, Align.Center);
        var tag = row.Tag("", Color.White).Shows(nameof(GrantResultEntryViewModel.RarityTitle));
        var pill = (CanvasRect)tag.Transform.Parent!;
        pill.SceneObject.Add<UIColorBinder>().BindProperty = nameof(GrantResultEntryViewModel.ColorHeader);
        pill.ShownWhen(nameof(GrantResultEntryViewModel.HasRarity));
        var build = row.Row(6, Align.Center).ShownWhen(nameof(GrantResultEntryViewModel.GoesToStorage));
        build.Picture(Icons.Build, 34, Theme.MainPlate);
        build.Line("", Theme.Note).Says("Ready to build");
        var work = row.Row(6, Align.Center).ShownWhen(nameof(GrantResultEntryViewModel.IsHero));
        work.Line("", Theme.Note).Says("Can earn");
        work.Picture(null, 40).Shows(nameof(GrantResultEntryViewModel.HeroReward));
        words.Line("", Theme.Note, Align.Center).Says("Moves into your city").ShownWhen(nameof(GrantResultEntryViewModel.IsHeroNew));
        words.Line("", Theme.Note, Align.Center).Says("Already yours: a step to the next level").ShownWhen(nameof(GrantResultEntryViewModel.IsHeroKnown));

        var news = (CanvasRect)face.Tag("", Theme.Warning).Says("New!").Transform.Parent!;
        news.At(Align.TopLeft, -44, 30);
        (news.LocalEulerAngles, news.LocalScale) = (new Vector3(0, 0, 9), new Vector3(1.7f));
        news.ShownWhen(nameof(GrantResultEntryViewModel.IsNew));

        void AddHill(float size, float x, float y, uint color) =>
            CanvasRect.New("Hill", view).Sized(size, size).At(Align.Center, x, y).Fill(Color.Rgb(color), size / 2);
    }
}
