using Spirefold.Engine;
using static Spirefold.SocialPanelViewModel;

namespace Spirefold.Authoring.Screens.Social;

/// <summary>Neighbours, beside the city: who leads the contest, and who has a game to play. Upright it lies at the lower edge.</summary>
internal static class SocialPanel
{
    private const float Width = 1080;
    private const float Padding = 32;
    private const float Inner = Width - (2 * Padding);
    private const float StageHeight = 620;
    private const float ListHeight = (3 * SocialRows.Height) + (2 * 12);
    private const float LastHeight = 72;

    // The panel stays as large with each of its tabs.
    private const float BodyHeight = StageHeight + ListHeight + LastHeight + (2 * 16);

    // Beside the rows, where a long list has its bar.
    private const float Bar = 26;

    public static ScreenContent Screen { get; } = new(nameof(SocialPanel), Build, static () => Samples.ShowNeighbours(PanelType.CONTEST), static () => Samples.ShowNeighbours(PanelType.GAMES));

    private static SceneObject Build()
    {
        var screen = CanvasRect.New("Screen").Over();
        var panel = screen.SceneObject.Add<SocialPanelViewModel>();
        var slide = screen.SceneObject.Add<DialogTween>();
        (slide.TweenDirection, slide.InSeconds, slide.OutSeconds) = (DialogTween.eTweenDirection.Left, 0.25f, 0.2f);

        var card = screen.Group("Card").AsCard(Width, Padding).AsColumn(16, new Edges(Padding, Padding, 28, 28));
        card.SceneObject.Add<InputBlocker>();
        var place = card.SceneObject.Add<ShapedPlace>();
        (place.Wide, place.Upright, place.Margin) = (Align.Right, Align.Bottom, Theme.Margin);
        AddHead(card, panel);
        panel.Panels = [AddContest(card), AddGames(card), AddChat(card, panel)];
        return screen.SceneObject;
    }

    private static void AddHead(CanvasRect card, SocialPanelViewModel panel)
    {
        var head = card.Row(16).Asking(height: 96);
        var tabs = head.Tabs("Contest", "Games", "Chat");
        tabs.RectOf().Growing();
        tabs.SceneObject.Add<UITabBinder>().BindProperty = nameof(SocialPanelViewModel.Tab);
        AddTab(0, "Contest", nameof(SocialPanelViewModel.SelectContest), nameof(SocialPanelViewModel.HasContestBadge));
        AddTab(1, "Games", nameof(SocialPanelViewModel.SelectGames), nameof(SocialPanelViewModel.HasGameBadge));
        AddTab(2, "Chat", nameof(SocialPanelViewModel.SelectChat), nameof(SocialPanelViewModel.HasChatBadge));
        tabs.Tabs[2].RectOf().ShownWhen(nameof(SocialPanelViewModel.HasChat));
        head.RoundFace(Icons.Close).Calls(nameof(SocialPanelViewModel.CloseDialog));

        void AddTab(int number, string word, string method, string badge)
        {
            var tab = tabs.Tabs[number];
            tab.RectOf().Says(word);
            tab.Clicked.Listen(panel, method);
            ((CanvasRect)tab.Badge("!").Transform.Parent!).ShownWhen(badge);
        }
    }

    private static ContestPanelViewModel AddContest(CanvasRect card)
    {
        var tab = card.Group("Contest").AsColumn(16).ShownWhen(nameof(SocialPanelViewModel.SelectedPanel), PanelType.CONTEST);
        var contest = tab.SceneObject.Add<ContestPanelViewModel>();
        var stage = CanvasRect.New("Stage", tab).Asking(Inner, StageHeight);
        contest.Podium = ContestStage.AddTo(stage, -160);
        AddInvitation(stage, contest.Podium);

        // The winner jumps on the other side.
        var time = stage.Row(12).At(Align.TopRight, 28, 24);
        time.Picture(Icons.Clock, 44, Theme.Ink);
        time.Line("", Theme.Value).Says("{time} left", new LocReplacement { ReplacementKey = "time", PropertyName = nameof(ContestPanelViewModel.TimeLeft) });
        AddPrize(stage);

        var list = tab.Group("List").Asking(Inner, ListHeight);
        var scroll = list.Scroll(Inner + Bar, ListHeight, 12).At(Align.TopLeft);
        (contest.ChatContent, contest.RowTemplate) = (scroll.Content, SocialRows.Standing.Template);

        var last = tab.Row(14).Asking(Inner, LastHeight);
        last.Line("", Theme.Note).Says("Last winners").Growing();
        last.Group("Winners").AsRow(20).Lists(nameof(ContestPanelViewModel.PreviousWinners), SocialRows.Winner);
        return contest;
    }

    /// <summary>Tapped, it tells the rules.</summary>
    private static void AddPrize(CanvasRect stage)
    {
        var prize = CanvasRect.New("Prize", stage).Sized(260, 490).At(Align.Center, 348, -45);
        prize.SceneObject.Add<HitArea>();
        prize.SceneObject.Add<PressEffect>();
        var rules = prize.SceneObject.Add<TooltipButton>();
        (rules.HeaderKey, rules.LocKey) = ("ContestPrize", "ContestPrize_Tip");
        CanvasRect.New("Tower", prize).Sized(260, 420).At(Align.Top).ShowsBuilding(new RecordName<ProtoBuilding>("BuildingHighrise"));
        var name = prize.Row(10).At(Align.Bottom);
        name.Line("", Theme.Note with { Color = Theme.Ink }).Says("First prize");
        name.Picture(Icons.Info, 36, Theme.Ink);
    }

    // Nobody has played yet.
    private static void AddInvitation(CanvasRect stage, PodiumViewModel podium)
    {
        var words = ((CanvasRect)podium.Transform).Text("", Theme.Body).Says("Three free places! Points come with the drop game.").Sized(560, 110).At(Align.Center, 0, 260);
        words.Alignment = Align.Center;
        words.ShownWhen(nameof(PodiumViewModel.IsEmpty));
    }

    private static GamePanelViewModel AddGames(CanvasRect card)
    {
        var tab = card.Group("Games").AsColumn(16).ShownWhen(nameof(SocialPanelViewModel.SelectedPanel), PanelType.GAMES);
        var games = tab.SceneObject.Add<GamePanelViewModel>();
        const float Rows = (3 * SocialRows.GameHeight) + (2 * 16);
        var stage = CanvasRect.New("Stage", tab).Asking(Inner, BodyHeight - Rows - 16);
        ContestStage.AddMeadow(stage);
        CanvasRect.New("Stadium", stage).Sized(440, 300).At(Align.Center, -190, 24).ShowsBuilding(new RecordName<ProtoBuilding>("BuildingStadiumSoccer_3"));
        CanvasRect.New("Hall", stage).Sized(340, 260).At(Align.Center, 220, 24).ShowsBuilding(new RecordName<ProtoBuilding>("BuildingBasketballHall"));
        stage.Line("", Theme.Body, Align.Center).Says("Every two hours: one soccer and one basketball game").Sized(Inner - 60, 48).At(Align.Bottom, 0, 24);

        var list = tab.Group("List").Asking(Inner, Rows);
        var scroll = list.Scroll(Inner + Bar, Rows, 16).At(Align.TopLeft);
        (games.ChatContent, games.RowTemplate) = (scroll.Content, SocialRows.Game.Template);
        list.Line("", Theme.Body, Align.Center).Says("Nobody has a game today.").Over().ShownWhen(nameof(GamePanelViewModel.IsEmpty));
        return games;
    }

    /// <summary>Only where there is a conversation.</summary>
    private static ChatPanelViewModel AddChat(CanvasRect card, SocialPanelViewModel panel)
    {
        var tab = card.Group("Chat").AsColumn(16).ShownWhen(nameof(SocialPanelViewModel.SelectedPanel), PanelType.CHAT);
        const float Height = BodyHeight - Theme.ButtonHeight - 16;
        var list = tab.Group("List").Asking(Inner, Height);
        var chat = list.SceneObject.Add<ChatPanelViewModel>();
        chat.ScrollView = list.Scroll(Inner + Bar, Height, 12).At(Align.TopLeft);
        (chat.ChatContent, chat.RowTemplate) = (chat.ScrollView.Content, SocialRows.Message.Template);
        var input = tab.Row(16).Asking(Inner, Theme.ButtonHeight);
        var field = panel.InputField = input.Field("", width: Inner - 216);
        ((Label)field.Placeholder!).Says("Say something nice");
        field.Changed.Listen(panel, nameof(SocialPanelViewModel.OnInputChanged));
        field.Submitted.Listen(panel, nameof(SocialPanelViewModel.OnChatSubmit));
        input.ButtonFace("…", ButtonLook.Main).Says("Send").Asking(200, Theme.ButtonHeight).Calls(nameof(SocialPanelViewModel.OnChatSubmit));
        return chat;
    }
}
