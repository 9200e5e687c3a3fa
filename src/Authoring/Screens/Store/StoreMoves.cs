using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Store;

/// <summary>How crates and cards move.</summary>
internal static class StoreMoves
{
    public const string Open = "open";
    public const float SecondsToOpen = 0.75f;
    public const float SecondsToTurn = 0.5f;

    private const string Gift = "gift";

    /// <summary>The free crate hops every four seconds, so that nobody overlooks it.</summary>
    public static AnimationController Hops { get; } = MakeHops();

    /// <summary>A crate that is about to be opened: it trembles, and then jumps.</summary>
    public static AnimationController Crate { get; } = MakeCrate();

    /// <summary>The back turns away, and what is on the front grows in with a bounce.</summary>
    public static AnimationController Card { get; } = MakeCard();

    /// <summary>It swings once when the stall has come up.</summary>
    public static AnimationController Awning { get; } = MakeAwning();

    /// <summary>Lets a part hop while the member is true.</summary>
    public static void HopsWhen(this CanvasRect part, string member)
    {
        part.SceneObject.Add<Animator>().Controller = Hops;
        var binder = part.SceneObject.Add<UIAnimatorBinder>();
        (binder.Id, binder.BindProperty) = (Gift, member);
    }

    private static AnimationController MakeHops()
    {
        var controller = new AnimationController("StoreHops").Bool(Gift);
        controller.State("rest", new AnimationClip("rest"));
        controller.State("hop", new AnimationClip("hop") { Loops = true, Length = 4 }
            .Animate("Tilt", AnimatedValue.Y, Curve.Through((0, 0), (0.14f, 44), (0.3f, 0), (0.4f, 16), (0.5f, 0), (4, 0)))
            .Animate("Tilt", AnimatedValue.Roll, Curve.Through((0, 0), (0.1f, 5), (0.22f, -4), (0.36f, 0), (4, 0))));
        controller.Go("rest", "hop").If(Gift);
        controller.Go("hop", "rest").IfNot(Gift);
        return controller;
    }

    private static AnimationController MakeAwning()
    {
        var controller = new AnimationController("AwningSwings");
        controller.State("swing", new AnimationClip("swing").Animate("", AnimatedValue.ScaleY, Curve.Through((0, 0.9f), (0.2f, 0.9f), (0.32f, 1.12f), (0.46f, 0.95f), (0.6f, 1))));
        return controller;
    }

    private static AnimationController MakeCrate()
    {
        var controller = new AnimationController("CrateOpens");
        controller.State("wait", new AnimationClip("wait") { Loops = true, Length = 2.4f }
            .Animate("Tilt", AnimatedValue.Y, Curve.Through((0, 0), (0.14f, 26), (0.3f, 0), (2.4f, 0)))
            .Animate("Tilt", AnimatedValue.Roll, Curve.Through((0, 0), (0.1f, 4), (0.22f, -3), (0.36f, 0), (2.4f, 0))));
        controller.State(Open, new AnimationClip(Open)
            .Animate("Tilt", AnimatedValue.Roll, Curve.Through((0, 0), (0.06f, 5), (0.14f, -5), (0.22f, 6), (0.3f, -6), (0.38f, 5), (0.45f, 0)))
            .Animate("Tilt", AnimatedValue.Y, Curve.Through((0, 0), (0.4f, -18), (0.55f, 60), (0.75f, 0))));
        return controller;
    }

    private static AnimationController MakeCard()
    {
        const float Half = 0.14f;
        var controller = new AnimationController("CardTurns");
        controller.State("closed", new AnimationClip("closed").Animate("Face", AnimatedValue.Active, Curve.Constant(0)));
        controller.State(Open, new AnimationClip(Open)
            .Animate("Glow", AnimatedValue.ScaleX, Curve.Through((0, 1), (Half, 0.1f), (Half * 2, 1)))
            .Animate("Back", AnimatedValue.ScaleX, Curve.Through((0, 1), (Half, 0)))
            .Animate("Back", AnimatedValue.Active, new Curve(new CurveKey(0, 1), new CurveKey(Half, 1), new CurveKey(Half + 0.001f, 0)))
            .Animate("Face", AnimatedValue.Active, new Curve(new CurveKey(0, 0), new CurveKey(Half, 0), new CurveKey(Half + 0.001f, 1)))
            .Animate("Face", AnimatedValue.ScaleX, Curve.Through((0, 0.01f), (Half, 0.01f), (Half * 2, 1)))
            .Scale("Face/Model", Curve.Through((0, 0.2f), (Half, 0.2f), (0.34f, 1.14f), (0.42f, 0.95f), (SecondsToTurn, 1))));
        return controller;
    }
}
