using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Pins;

/// <summary>Pins that say one thing in one sign. Some tell more when they are tapped.</summary>
internal static class NotePins
{
    public static ScreenContent Visit { get; } = new("VisitGuitarPick", static () => BuildSign(Icons.Heart));

    public static ScreenContent Lock { get; } = new("LockGuitarPick", static () => BuildSign(Icons.Lock));

    public static ScreenContent NoRoad { get; } = new("ComplaintGuitarPickRoads", static () => BuildNote<ComplaintViewModel>(
        Icons.Road, Theme.Warning, "No road", "Cars need a road. They bring coins to tap."));

    public static ScreenContent MergeHint { get; } = new("ComplaintGuitarPickMerge", static () => BuildNote<MergeBuildingHintViewModel>(
        Icons.Up, Theme.Ink, "Merge", "Drag it onto one like it.",
        static note => note.ButtonFace("…", ButtonLook.Good).Asking(height: 48).Says("Show").Calls(nameof(MergeBuildingHintViewModel.ShowPartners))));

    /// <summary>The building's game can be played.</summary>
    public static ScreenContent Minigame { get; } = new("MinigameGuitarPick", static () =>
    {
        var face = PinFaces.New<MinigameGuitarPickViewModel>().Calling();
        face.Picture(null, 44).Shows(nameof(MinigameGuitarPickViewModel.GetGameIcon));
        face.RootOf().Get<GuitarPick>()!.Words = face.Line("", Theme.Value with { Color = Theme.CardColor }).Says("Play").SceneObject;
        return face.RootOf();
    });

    /// <summary>A task of the day asks for it.</summary>
    public static ScreenContent Task { get; } = new("BattlePassBuildingPick", static () => BuildSign(CityIcons.Calendar));

    public static ScreenContent MergeTarget { get; } = new("MergeTargetGuitarPick", BuildMergeTarget);

    private static SceneObject BuildSign(Icon sign)
    {
        var face = PinFaces.New();
        AddSign(face, sign);
        return face.RootOf();
    }

    private static SceneObject BuildNote<T>(Icon sign, Color color, string what, string english, Action<CanvasRect>? addAnswer = null)
        where T : NoteViewModel, new()
    {
        var face = PinFaces.New<T>().Rimmed(color);
        AddSign(face, sign, color);
        face.Line("", Theme.Value with { Color = color }).Says(what).ShownWhen(nameof(NoteViewModel.IsExpanded), false);
        var note = face.Row(12).ShownWhen(nameof(NoteViewModel.IsExpanded));
        note.Line("").Says(english);
        addAnswer?.Invoke(note);
        note.RoundFace(Icons.Close, size: 48).Calls(nameof(NoteViewModel.Close));
        return face.RootOf();
    }

    private static SceneObject BuildMergeTarget()
    {
        var face = PinFaces.New<MergeTargetPickViewModel>();
        AddSign(face, Icons.Up);
        face.Line("5", Theme.Value).ShownWhen(nameof(MergeTargetPickViewModel.GetState), MergeTargetPickViewModel.State.Merge5);
        var price = face.Row(6).ShownWhen(nameof(MergeTargetPickViewModel.HasPrice));
        price.Picture(Icons.Coin, 36);
        price.Line("", Theme.Value).Shows(nameof(MergeTargetPickViewModel.Price), "\u2212{0}");
        return face.RootOf();
    }

    private static void AddSign(CanvasRect face, Icon sign, Color? color = null) =>
        face.Picture(sign, 44, sign.IsColored ? Color.White : color ?? Theme.Ink);
}
