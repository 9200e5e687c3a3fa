using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Accounts;

/// <summary>What the screens about accounts have in common.</summary>
internal static class AccountParts
{
    private static readonly RecordName<ProtoBuilding> Tower = new("BuildingHomeBasic_6");
    private static readonly RecordName<ProtoBuilding> Mill = new("BuildingHomeMediterranean_5");
    private static readonly RecordName<ProtoBuilding> Inn = new("BuildingShopFood_5");

    private static readonly TextLook Hint = Theme.Note with { Weight = FontWeight.Bold };

    /// <summary>A little town under glass: it is safe there.</summary>
    public static void Globe(this CanvasRect card, float size = 420)
    {
        var place = card.Place(size);
        var glass = CanvasRect.New("Glass", (CanvasRect)place.Parent!).Over(new Edges(14));
        glass.SceneObject.Add<ClipArea>().Radius = size / 2;
        AddBuilding(Tower, 0.75f, 0, 0.11f, 200);
        AddBuilding(Mill, 0.4f, -0.19f, -0.15f, -300);
        AddBuilding(Inn, 0.38f, 0.2f, -0.17f, -300);
        AddShine(-0.34f, 0.21f, 45, 0.21f);
        AddShine(-0.4f, 0.08f, 72, 0.06f);

        // Each has its own depth, or they would cut into each other.
        void AddBuilding(RecordName<ProtoBuilding> id, float height, float x, float y, float depth)
        {
            var ground = CanvasRect.New("Building", glass).Sized(height * size, height * size).At(Align.Center, x * size, y * size);
            ground.AnchoredPosition3 = new Vector3(ground.AnchoredPosition, depth);
            ground.ShowsBuilding(id);
        }

        void AddShine(float x, float y, float turn, float length)
        {
            var shine = CanvasRect.New("Shine", glass).Sized(length * size, 20).At(Align.Center, x * size, y * size);
            (shine.Pivot, shine.LocalEulerAngles) = (new Vector2(0.5f), new Vector3(0, 0, turn));
            shine.Fill(Color.White.WithAlpha(0.85f), 10);
        }
    }

    /// <summary>Closes a card that has no title row.</summary>
    public static void Closes(this CanvasRect card, string method)
    {
        var close = card.RoundFace(Icons.Close).At(Align.TopRight, 28, 28);
        close.Require<LayoutSize>().IsOutside = true;
        close.Calls(method);
    }

    /// <summary>Quiet words that can be tapped.</summary>
    public static CanvasRect Link(this CanvasRect card, string words, string method)
    {
        var link = card.Group("Link").AsRow(0, new Edges(24, 8), Align.Center);
        link.SceneObject.Add<HitArea>();
        link.SceneObject.Add<PressEffect>();
        link.Line("", Hint, Align.Center).Says(words);
        return link.Calls(method);
    }

    /// <summary>One line below a field that has its place also when there is nothing to say.</summary>
    /// <param name="card">Where it is.</param>
    /// <param name="member">The state that it is about.</param>
    /// <param name="words">What is said in which state, and whether it is good news.</param>
    public static void Tells(this CanvasRect card, string member, params ReadOnlySpan<(Enum State, string Words, bool IsGood)> words)
    {
        var place = card.Group("Hint").AsRow(0, default, Align.Center).Asking(height: 44);
        foreach (var (state, text, isGood) in words)
        {
            place.Line("", Hint with { Color = isGood ? Theme.GoodText : WarningText }, Align.Center).Says(text).ShownWhen(member, state);
        }
    }

    /// <summary>On white, the colour of warnings is too pale to read.</summary>
    private static Color WarningText { get; } = Color.Rgb(0xB93E2A);
}
