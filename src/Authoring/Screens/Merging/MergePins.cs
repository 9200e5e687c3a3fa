using System.Numerics;
using Spirefold.Authoring.Screens.Pins;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Merging;

/// <summary>What floats over the building in the hand.</summary>
internal static class MergePins
{
    public static ScreenContent Tools { get; } = new("FrostingGuitarPick", BuildTools);

    public static ScreenContent Result { get; } = new("MergingGuitarPick", BuildResult);

    public static ScreenContent Effect { get; } = new("AoEGuitarPick", static () => EconomyPin.Build(height: 0));

    public static ScreenContent Advice { get; } = new("FTUEMergingDescription", BuildAdvice);

    private static SceneObject BuildTools()
    {
        var face = PinFaces.New<FrostingToolViewModel>(PinKind.Tools);
        face.AsColumn(0, new Edges(12), Align.Center).Asking();
        face.SceneObject.Get<Box>()!.Radius = 52;

        // In front of the building, which they must not cover.
        (face.Pivot, face.AnchoredPosition) = (new Vector2(0.5f, 1), new Vector2(0, -84));
        face.SceneObject.Find("Tail")!.Active = false;

        // Whoever taps quickly finds each tool where it was, whatever there is to say.
        var tools = face.Row(12, Align.Center);
        AddTool(tools, "Cancel", Icons.Close, nameof(FrostingToolViewModel.CancelButton), nameof(FrostingToolViewModel.CanCancel));
        AddTool(tools, "Store", CityIcons.Storage, nameof(FrostingToolViewModel.StoreButton), nameof(FrostingToolViewModel.CanStore));
        AddTool(tools, "Land", CityIcons.Land, nameof(FrostingToolViewModel.LandButton), nameof(FrostingToolViewModel.CanTakeLand), ButtonLook.Good);
        AddTool(tools, "Turn", CityIcons.Turn, nameof(FrostingToolViewModel.RotateButton), nameof(FrostingToolViewModel.CanRotate));

        // The words ask whether to store what stands there. A second box beside the first would look like the same.
        AddTool(tools, "Clear", Icons.Check, nameof(FrostingToolViewModel.ClearButton), nameof(FrostingToolViewModel.CanClear), ButtonLook.Main);
        AddTool(tools, "Swap", CityIcons.Swap, nameof(FrostingToolViewModel.ConfirmButton), nameof(FrostingToolViewModel.CanSwap), ButtonLook.Good);
        AddTool(tools, PlaceFromStorage.AcceptButton, Icons.Check, nameof(FrostingToolViewModel.ConfirmButton), nameof(FrostingToolViewModel.SuitsPlace), ButtonLook.Good);

        // Green would say "go" where the words say "wait", and a pale one would say "no".
        AddTool(tools, PlaceFromStorage.AcceptButton, Icons.Check, nameof(FrostingToolViewModel.ConfirmButton), nameof(FrostingToolViewModel.IsPlaceDoubtful), ButtonLook.Main);
        var refused = tools.RoundFace(Icons.Check, ButtonLook.Soft).ShownWhen(nameof(FrostingToolViewModel.CanSettle), false);
        refused.SceneObject.Add<CanvasGroup>().Alpha = 0.4f;

        var words = face.Group("Words").AsRow(20, new Edges(24, 24, 0, 0), Align.Center);
        words.Line("", Theme.Value, Align.Center).Shows(nameof(FrostingToolViewModel.Copies), "\u00d7{0}").ShownWhen(nameof(FrostingToolViewModel.HasCopies));
        words.Line("", Theme.Value, Align.Center).Shows(nameof(FrostingToolViewModel.Words)).ShownWhen(nameof(FrostingToolViewModel.HasAdvice));
        words.Line("", Theme.Value with { Color = Theme.Warning }, Align.Center).Shows(nameof(FrostingToolViewModel.Words)).ShownWhen(nameof(FrostingToolViewModel.HasRefusal));
        return face.RootOf();
    }

    private static void AddTool(CanvasRect face, string name, Icon icon, string method, string when, ButtonLook look = ButtonLook.Soft)
    {
        var tool = face.RoundFace(icon, look).Calls(method).ShownWhen(when);
        tool.SceneObject.Name = name;
    }

    private static SceneObject BuildResult()
    {
        var face = PinFaces.New<MergingToolViewModel>(PinKind.Terms);
        face.AsRow(24, new Edges(28, 36, 12, 12), Align.Center).Asking();
        face.SceneObject.Get<Box>()!.Radius = Theme.CardRadius;
        var trade = face.Row(6, Align.Center);
        trade.Line("", new TextLook(52, FontWeight.Bold, Theme.Quiet)).Shows(nameof(MergingToolViewModel.GetNumTargets));
        trade.Picture(Icons.Right, 44, Theme.Quiet);
        trade.Line("", new TextLook(72, FontWeight.Bold, Color.White)).Shows(nameof(MergingToolViewModel.GetResultString));
        var terms = face.Column(4, Align.Left);
        var gain = terms.Row(12);
        gain.Line("", Theme.Value)
            .Says("Drop for level {level}", new LocReplacement { ReplacementKey = "level", PropertyName = nameof(MergingToolViewModel.GetResultLevel) })
            .ShownWhen(nameof(MergingToolViewModel.CanAfford));
        gain.Line("", Theme.Value with { Color = Theme.Warning })
            .Says("{coins} coins short", new LocReplacement { ReplacementKey = "coins", PropertyName = nameof(MergingToolViewModel.MissingCoins) })
            .ShownWhen(nameof(MergingToolViewModel.CanAfford), false);
        gain.Picture(Pictures.Cup, 44);
        gain.Line("", Theme.Value with { Color = Theme.GoodText }).Shows(nameof(MergingToolViewModel.GetScoreGain), "+{0:N0}");
        AddPrice(terms, Theme.Value, isPayable: true);
        AddPrice(terms, Theme.Value with { Color = Theme.Warning }, isPayable: false);
        terms.Line("", Theme.Note).Says("Merges cost more as your city grows").ShownWhen(nameof(MergingToolViewModel.CanAfford), false);
        terms.Line("", Theme.Note with { Color = Theme.GoodText })
            .Says("{coins} coins an hour more", new LocReplacement { ReplacementKey = "coins", PropertyName = nameof(MergingToolViewModel.IncomeGained) })
            .ShownWhen(nameof(MergingToolViewModel.GainsIncome));
        terms.Line("", Theme.Note with { Color = Theme.Warning })
            .Says("Fewer visitors here: {coins} coins an hour less", new LocReplacement { ReplacementKey = "coins", PropertyName = nameof(MergingToolViewModel.IncomeLost) })
            .ShownWhen(nameof(MergingToolViewModel.LosesIncome));
        terms.Line("", Theme.Note).Shows(nameof(MergingToolViewModel.Words)).ShownWhen(nameof(MergingToolViewModel.HasWords));
        return face.RootOf();
    }

    private static void AddPrice(CanvasRect terms, TextLook look, bool isPayable)
    {
        var price = terms.Row(8);
        price.Picture(Icons.Coin, 44);
        price.Line("", look).Shows(nameof(MergingToolViewModel.GetUpgradeCost), "\u2212{0:N0}");
        price.ShownWhen(nameof(MergingToolViewModel.CanAfford), isPayable);
    }

    private static SceneObject BuildAdvice()
    {
        var face = PinFaces.New();
        face.Line("Drop it onto one of its kind.", Theme.Value);
        return face.RootOf();
    }
}
