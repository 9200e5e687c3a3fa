using System.Numerics;
using Spirefold.Authoring.Board;
using Spirefold.Authoring.Screens.Hud;
using Spirefold.Authoring.Screens.Social;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Visits;

/// <summary>What a guest sees over a neighbour's city: whose it is, a heart to give away, and the way home.</summary>
internal static class VisitHud
{
    private const float Face = 132;
    private const float Nest = 112;

    public static void AddTo(CanvasRect hud)
    {
        var bar = HudParts.Cover(hud, "VisitBar", LocatorType.VISIT_BAR);
        bar.SceneObject.Add<VisitBarViewModel>();
        AddHost(bar);
        var bottom = CanvasRect.New("VisitBottomBar", bar).Over().SlidesAway("VisitBottomBar", HudParts.Down);
        AddTray(bottom);
        var home = bottom.ButtonFace("…", ButtonLook.Plain, Icons.Home).Says("Home").Asking(height: HudParts.ToolHeight).At(Align.BottomRight, Theme.Margin, Theme.Margin);
        home.Calls(nameof(VisitBarViewModel.VisitExit)).SceneObject.Name = "VisitHome";
        home.SceneObject.Add<HudCard>();
    }

    private static void AddHost(CanvasRect bar)
    {
        var host = bar.Panel("VisitHost").AsRow(24, new Edges(16, 44, 14, 14)).At(Align.TopLeft, Theme.Margin, Theme.Margin).SlidesAway("VisitHudPanel", HudParts.Up);
        host.SceneObject.Add<HudCard>();
        host.SceneObject.Add<InputBlocker>();
        host.Face(Face);
        var words = host.Column(2);
        words.Line("", Theme.Title).Says("{host}'s town", new LocReplacement { ReplacementKey = "host", PropertyName = nameof(VisitBarViewModel.GetHostName) });
        var score = words.Row(10);
        score.Picture(Pictures.Cup, 44);
        score.Line("0", Theme.Value).Shows(nameof(VisitBarViewModel.GetCityScore), "{0:N0}");
    }

    private static void AddTray(CanvasRect bottom)
    {
        var tray = bottom.Panel("VisitPanel").AsRow(24, new Edges(24, 44, 16, 16)).At(Align.Bottom, 0, Theme.Margin);
        tray.SceneObject.Add<Locator>().type = LocatorType.VISIT_PANEL;
        tray.SceneObject.Add<VisitPanelViewModel>();
        tray.SceneObject.Add<InputBlocker>();
        tray.SceneObject.Add<HudCard>();
        var nest = CanvasRect.New("Nest", tray).Sized(Nest, Nest);
        nest.Inlay(Nest / 2).TakesInput = false;
        nest.Picture(Icons.Heart, 72, Color.White.WithAlpha(0.25f)).At(Align.Center);
        var host = new LocReplacement { ReplacementKey = "host", PropertyName = nameof(VisitPanelViewModel.GetHostName) };
        AddWords(tray, EmojiHandleViewModel.State.IDLE, "Give {host} a heart", "Drop it on what you like", host);
        AddWords(tray, EmojiHandleViewModel.State.MOVING, "Which one?", "Drop it on a building");
        AddWords(tray, EmojiHandleViewModel.State.PLACED, "{host} will be glad!", "Your heart stays here", host);
        AddWords(tray, EmojiHandleViewModel.State.COOLDOWN, "Your heart is here", "The next one in {time}", new LocReplacement { ReplacementKey = "time", PropertyName = nameof(VisitPanelViewModel.GetLikeWait) });
        AddHeart(nest);
    }

    private static void AddWords(CanvasRect tray, EmojiHandleViewModel.State state, string title, string note, params LocReplacement[] values)
    {
        var words = tray.Column(0).ShownWhen(nameof(VisitPanelViewModel.GetLikeState), state);
        words.Line("", Theme.Body).Says(title, values);
        words.Line("", Theme.Note).Says(note, values);
    }

    private static void AddHeart(CanvasRect nest)
    {
        var heart = CanvasRect.New("VisitHeart", nest).Sized(Nest, Nest).At(Align.Center);
        heart.Pivot = new Vector2(0.5f);
        heart.SceneObject.Add<HitArea>();
        var token = heart.SceneObject.Add<EmojiHandleViewModel>();
        (token.FootprintAnchor, token.PlacementEffect) = (GroundMarks.Footprint.Template, BoardEffects.Hearts);
        var picture = heart.Picture(Pictures.GivenHeart, 92).At(Align.Center);
        picture.ShownWhen(nameof(EmojiHandleViewModel.IsThere));
        var name = heart.Tag("", Theme.CardColor);
        (name.Color, name.HasTags) = (Theme.Ink, false);
        name.Shows(nameof(EmojiHandleViewModel.GetGuestName));
        var tag = ((CanvasRect)name.Transform.Parent!).At(Align.Bottom, 0, -14);
        tag.LocalScale = new Vector3(0.62f);
        tag.ShownWhen(nameof(EmojiHandleViewModel.IsSigned));
        token.Signature = tag;
    }
}
