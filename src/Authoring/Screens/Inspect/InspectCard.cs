using System.Numerics;
using Spirefold.Engine;
using CardType = Spirefold.InspectBuildingCardTypeViewModel.CardType;
using Side = Spirefold.InspectBuildingCardViewModel.State;
using Stat = Spirefold.InspectBuildingStatViewModel;

namespace Spirefold.Authoring.Screens.Inspect;

/// <summary>One of the cards about a building. A tap turns it: the front says how much, the back says why, and what would make it more.</summary>
internal static class InspectCard
{
    public static ScreenContent Card { get; } = new("InspectBuildingCard", BuildCard);

    public static ScreenContent Value { get; } = new("InspectBuildingStat", static () => BuildStat(hasReason: false));

    public static ScreenContent Reason { get; } = new("InspectBuildingStatReason", static () => BuildStat(hasReason: true));

    private static SceneObject BuildCard()
    {
        var root = CanvasRect.New("Card").Fitted().AsColumn(0);
        var card = root.SceneObject.Add<InspectBuildingCardViewModel>();
        var turning = root.Group("Container").AsColumn(0);
        turning.Inlay(24);
        card.Container = turning;
        AddFace(turning, Side.NORMAL, Value);
        AddFace(turning, Side.TOOLTIP, Reason).LocalEulerAngles = new Vector3(180, 0, 0);
        turning.Calls(nameof(InspectBuildingCardViewModel.Flip));
        return root.SceneObject;
    }

    private static CanvasRect AddFace(CanvasRect card, Side side, ScreenContent stat)
    {
        var face = card.Group(side.ToString()).AsColumn(8, new Edges(24, 24, 18, 18));
        face.SceneObject.Add<InspectBuildingCardTypeViewModel>();
        var binder = face.SceneObject.Add<ViewModelBinder>();
        (binder.BindProperties, binder.AllowReinitialize) = ([new(nameof(InspectBuildingCardViewModel.GetCardTypes), (int)side)], true);
        face.ShownWhen(nameof(InspectBuildingCardViewModel.GetState), side);

        var head = face.Row(8);
        head.Line("", Theme.Note).Growing().ShowsText("Dialogs", nameof(InspectBuildingCardTypeViewModel.GetHeaderLocKey));
        head.Picture(side == Side.NORMAL ? Icons.Info : Icons.Left, 34, Theme.Quiet).ShownWhen(nameof(InspectBuildingCardTypeViewModel.CanFlip));

        var numbers = face.Row();
        if (side == Side.NORMAL)
        {
            numbers.Row(32).Lists(nameof(InspectBuildingCardTypeViewModel.GetTotals), stat);
        }
        else
        {
            BuildRate(numbers).ShownWhen(nameof(InspectBuildingCardTypeViewModel.HasRateStat));
            numbers.Row(24).Lists(nameof(InspectBuildingCardTypeViewModel.GetStats), stat);
        }

        AddCritters(numbers);
        if (side == Side.NORMAL)
        {
            AddGame(face);
        }

        var words = Theme.Note with { Color = Theme.Ink };
        face.Text("", words).ShowsText("Dialogs", nameof(InspectBuildingCardTypeViewModel.GetDetailLocKey)).ShownWhen(nameof(InspectBuildingCardTypeViewModel.HasDetail));
        var foot = face.Row(8).ShownWhen(nameof(InspectBuildingCardTypeViewModel.HasFooter));
        foot.Line("", words).Shows(nameof(InspectBuildingCardTypeViewModel.AreaOfEffectInfluced), "{0:N0}")
            .ShownWhen(nameof(InspectBuildingCardTypeViewModel.GetCardType), CardType.AOE_DETAILS);
        foot.Line("", words).ShowsText("Dialogs", nameof(InspectBuildingCardTypeViewModel.GetFooterLocKey));
        return face;
    }

    /// <summary>How often: so many cars an hour, each of which brings what follows.</summary>
    private static CanvasRect BuildRate(CanvasRect numbers)
    {
        var place = numbers.Row(Theme.Gap);
        var rate = place.Row(12);
        rate.SceneObject.Add<Stat>();
        var binder = rate.SceneObject.Add<ViewModelBinder>();
        (binder.BindProperties, binder.AllowReinitialize) = ([new(nameof(InspectBuildingCardTypeViewModel.GetRateStat), -1)], true);
        AddAmount(rate, Theme.Value);
        place.Line("×", Theme.Value with { Color = Theme.Quiet });
        return place;
    }

    private static SceneObject BuildStat(bool hasReason)
    {
        var row = CanvasRect.New("Stat").Fitted().AsRow(12);
        row.SceneObject.Add<Stat>();
        AddAmount(row, hasReason ? Theme.Value : Theme.KeyValue);
        if (hasReason)
        {
            AddDelta(row, Stat.BonusState.POSITIVE, Theme.GoodText);
            AddDelta(row, Stat.BonusState.NEGATIVE, Theme.Warning);
        }

        return row.SceneObject;
    }

    private static void AddAmount(CanvasRect row, TextLook look)
    {
        row.Picture(null, look.Size * 1.2f).Shows(nameof(Stat.GetIcon));
        row.Line("", look).ShowsText("Dialogs", nameof(Stat.GetAdjustedAmountLocKey), Number(nameof(Stat.GetAdjustedRate)));
    }

    /// <summary>What of it the neighbours do.</summary>
    private static void AddDelta(CanvasRect row, Stat.BonusState state, Color color) =>
        row.Line("", Theme.Note with { Weight = FontWeight.Bold, Color = color }).ShowsText("Dialogs", nameof(Stat.GetDeltaLocKey), Number(nameof(Stat.GetDeltaAmount)))
            .ShownWhen(nameof(Stat.GetBonusState), state);

    private static void AddCritters(CanvasRect numbers)
    {
        var critters = numbers.Row(12).ShownWhen(nameof(InspectBuildingCardTypeViewModel.GetCardType), CardType.CRITTERS);
        critters.Picture(null, Theme.KeyValue.Size * 1.2f).Shows(nameof(InspectBuildingCardTypeViewModel.GetCritterIcon));
        var count = critters.Line("", Theme.KeyValue).SceneObject.Add<UILabelBinder>();
        (count.BindProperties, count.StringFormat) =
            ([new(nameof(InspectBuildingCardTypeViewModel.GetCritterCount)), new(nameof(InspectBuildingCardTypeViewModel.GetCritterMax))], "{0}/{1}");
    }

    /// <summary>A game that can be played now, or when there is another one.</summary>
    private static void AddGame(CanvasRect face)
    {
        var game = face.Row(Theme.Gap).ShownWhen(nameof(InspectBuildingCardTypeViewModel.GetCardType), CardType.MINIGAME);
        game.Picture(null, 104).Shows(nameof(InspectBuildingCardTypeViewModel.GetMinigameBanner));
        game.ButtonFace("…", ButtonLook.Main).Says("Play").Calls(nameof(InspectBuildingCardTypeViewModel.PlayMinigame))
            .ShownWhen(nameof(InspectBuildingCardTypeViewModel.IsMinigameCoolingDown), false);
        var wait = game.Column(4, Align.Left).ShownWhen(nameof(InspectBuildingCardTypeViewModel.IsMinigameCoolingDown));
        wait.Line("", Theme.Note).Says("Next game in");
        wait.Line("", Theme.KeyValue).Shows(nameof(InspectBuildingCardTypeViewModel.MinigameTimeLeft));
    }

    private static LocReplacement Number(string member) =>
        new() { ReplacementKey = "num", PropertyName = member, Type = ReplacementType.Number, StringFormat = "#,0.##;−#,0.##" };
}
