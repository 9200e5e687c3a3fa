using System.Numerics;
using Spirefold.Authoring.Models;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Lessons;

/// <summary>What lessons point with: a hand that taps, drags and draws, a glow around a button, and an arrow over a tile.</summary>
internal static class LessonHints
{
    // Of a tile's height: at the front of a building rather than below it. In a row the next one covers that, but not the chest.
    private const float Waist = 0.25f;
    private const float Chest = 0.5f;
    private const float Roof = 1.05f;

    private static readonly Icon Hand = MakeHand();

    /// <summary>Taps a button again and again.</summary>
    public static ScreenContent Finger { get; } = new("HintFinger", static () =>
    {
        var root = CanvasRect.New("Finger").Sized(0, 0);
        AddHand(root);
        root.SceneObject.Add<Animator>().Controller = Looping("tap", new AnimationClip("tap") { Loops = true }
            .Animate("Hand", AnimatedValue.X, Curve.Through((0, 50), (0.35f, 12), (0.5f, 12), (0.9f, 50)))
            .Animate("Hand", AnimatedValue.Y, Curve.Through((0, -50), (0.35f, -12), (0.5f, -12), (0.9f, -50)))
            .Scale("Hand", Curve.Through((0, 1.08f), (0.35f, 0.92f), (0.5f, 0.92f), (0.9f, 1.08f))));
        return root.SceneObject;
    });

    /// <summary>Spreads from a button like a ring on water.</summary>
    public static ScreenContent Glow { get; } = new("HintGlow", static () =>
    {
        const float Size = 260;
        var root = CanvasRect.New("Glow").Sized(0, 0);
        var ring = CanvasRect.New("Ring", root).Sized(Size, Size).At(Align.Center);
        ring.SceneObject.Add<CanvasGroup>();
        ring.Picture(new Icon("Ring") { new Outline().Ring(12, 12, 11, 1.1f) }, Size, Theme.Coin).At(Align.Center);
        root.SceneObject.Add<Animator>().Controller = Looping("spread", new AnimationClip("spread") { Loops = true }
            .Scale("Ring", Curve.Through((0, 0.35f), (0.9f, 1.1f), (1.1f, 1.1f)))
            .Animate("Ring", AnimatedValue.Alpha, Curve.Through((0, 0), (0.15f, 1), (0.9f, 0), (1.1f, 0))));
        return root.SceneObject;
    });

    /// <summary>Holds something on the board, and takes it to another place there.</summary>
    public static ScreenContent Drag { get; } = new("HintDrag", static () => BuildDrag(Waist));

    /// <summary>The same, with an arrow over where it goes.</summary>
    public static ScreenContent Merge { get; } = new("HintMerge", static () =>
    {
        var root = BuildDrag(Chest);
        var goal = CanvasRect.New("Goal", root.Transform).Sized(0, 0);
        var cursor = CanvasRect.New("Cursor", goal).Sized(0, 0);
        cursor.Picture(new Icon("Arrow") { { Color.White, Arrow(1.2f) }, { Theme.Accent, Arrow(0) } }, 110).At(Align.Bottom).SceneObject.Name = "Arrow";
        cursor.SceneObject.Add<Animator>().Controller = Looping("bob", new AnimationClip("bob") { Loops = true }
            .Animate("Arrow", AnimatedValue.Y, Curve.Through((0, 0), (0.4f, 26), (0.8f, 0))));
        var hint = goal.SceneObject.Add<QuestHint>();
        (hint.Cursor, hint.Actions) = (cursor.SceneObject, [new() { SpecialCoord = "NamedCoord2", Y = Roof, TweenSeconds = 1 }]);
        return root;

        static Outline Arrow(float rim) => new Outline()
            .Box(8.6f - rim, 11 - rim, 6.8f + (2 * rim), 11 + (2 * rim), 1 + rim).Rounded(1 + rim, (12, 1.6f - rim), (22 + rim, 12.6f + rim), (2 - rim, 12.6f + rim));
    });

    /// <summary>Takes something from the interface to the board.</summary>
    public static ScreenContent DragOut { get; } = new("HintDragOut", static () => Gesture(
        new() { UISceneObjectName = "NamedUIElement1", TweenSeconds = 0.35f, Trigger = "lower" },
        new() { SpecialCoord = "NamedCoord1", TweenSeconds = 1.1f },
        new() { SpecialCoord = "NamedCoord1", TweenSeconds = 0.6f, Trigger = "lift" }));

    /// <summary>At the feet of whoever it follows, to hide nothing of him: waypoints lie half a tile beyond their place.</summary>
    public static ScreenContent Tap { get; } = new("HintTap", static () => Gesture(
        new() { SpecialCoord = "NamedCoord1", X = -0.5f, Z = -0.5f, TweenSeconds = 0.45f, Trigger = "lower" },
        new() { SpecialCoord = "NamedCoord1", X = -0.5f, Z = -0.5f, TweenSeconds = 0.6f, Trigger = "lift" }));

    public static ScreenContent TileArrow { get; } = new("HintTileArrow", static () =>
    {
        var root = new SceneObject("TileArrow");
        var arrow = new SceneObject("Arrow", root);
        var kit = new MeshKit();
        kit.At(y: 0.05f).Cylinder(0.02f, 0.26f, Paints.Orange, 12, topRadius: 0.2f);
        kit.At(y: 0.31f).Cylinder(0.09f, 0.26f, Paints.Orange, 12);
        arrow.Add<MeshFilter>().Mesh = kit.ToMesh("Arrow", onGround: false);
        arrow.Add<MeshRenderer>().SharedMaterial = new Material(Shader.Lit, "Arrow");
        root.Add<Animator>().Controller = Looping("hover", new AnimationClip("hover") { Loops = true }
            .Animate("Arrow", AnimatedValue.Y, Curve.Through((0, 0), (0.5f, 0.18f), (1, 0))));
        return root;
    });

    private static SceneObject BuildDrag(float height) => Gesture(
        new() { SpecialCoord = "NamedCoord1", Y = height, TweenSeconds = 0.35f, Trigger = "lower" },
        new() { SpecialCoord = "NamedCoord2", Y = height, TweenSeconds = 1.1f },
        new() { SpecialCoord = "NamedCoord2", Y = height, TweenSeconds = 0.6f, Trigger = "lift" });

    private static SceneObject Gesture(params QuestHintAction[] way)
    {
        var root = CanvasRect.New("Gesture").Sized(0, 0);
        var cursor = CanvasRect.New("Cursor", root).Sized(0, 0);
        AddHand(cursor);
        cursor.SceneObject.Add<Animator>().Controller = HoldAndLift;
        var hint = root.SceneObject.Add<QuestHint>();
        (hint.Cursor, hint.Actions) = (cursor.SceneObject, way);
        return root.SceneObject;
    }

    private static AnimationController HoldAndLift { get; } = MakeHoldAndLift();

    private static AnimationController MakeHoldAndLift()
    {
        var controller = new AnimationController("GestureHand").Trigger("lower").Trigger("lift");
        controller.State("held", new AnimationClip("held").Scale("Hand", Curve.Ease(0, 1.25f, 0.3f, 0.9f)).Animate("Hand", AnimatedValue.Alpha, Curve.Ease(0, 0, 0.08f, 1)));
        controller.State("lifted", new AnimationClip("lifted").Scale("Hand", Curve.Ease(0, 0.9f, 0.35f, 1.25f)).Animate("Hand", AnimatedValue.Alpha, Curve.Through((0, 1), (0.45f, 1), (0.58f, 0))));
        controller.GoFromAny("held").If("lower");
        controller.GoFromAny("lifted").If("lift");
        return controller;
    }

    private static AnimationController Looping(string name, AnimationClip clip)
    {
        var controller = new AnimationController(name);
        controller.State(name, clip);
        return controller;
    }

    /// <summary>Its fingertip lies on the parent's pivot.</summary>
    private static void AddHand(CanvasRect parent)
    {
        var hand = CanvasRect.New("Hand", parent).Sized(0, 0);
        hand.SceneObject.Add<CanvasGroup>();
        var picture = (CanvasRect)hand.Picture(Hand, 145).Transform;
        (picture.Pivot, picture.AnchoredPosition, picture.LocalEulerAngles) = (new Vector2(9.2f / 24, 23.2f / 24), Vector2.Zero, new Vector3(0, 0, 24));
    }

    // It points up; what is dark lies around what is light.
    private static Icon MakeHand()
    {
        return new("Hand") { { Theme.Ink, Shape(1.1f) }, { Color.Rgb(0xFFF1DC), Shape(0) }, { Theme.Accent, new Outline().Box(6.6f, 0.4f, 12, 2.6f, 0.8f) } };

        static Outline Shape(float rim) => new Outline()
            .Box(7.6f - rim, 7 - rim, 3.2f + (2 * rim), 15.2f + (2 * rim), 1.6f + rim)
            .Box(10.8f - rim, 8 - rim, 3 + (2 * rim), 7 + (2 * rim), 1.5f + rim)
            .Box(13.8f - rim, 7 - rim, 2.9f + (2 * rim), 7.2f + (2 * rim), 1.4f + rim)
            .Box(16.7f - rim, 6 - rim, 2.7f + (2 * rim), 7 + (2 * rim), 1.3f + rim)
            .Box(7.6f - rim, 3 - rim, 11.8f + (2 * rim), 8 + (2 * rim), 3 + rim)
            .Line(2.8f + (2 * rim), (8.6f, 6.4f), (5, 11));
    }
}
