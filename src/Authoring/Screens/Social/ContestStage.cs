using System.Numerics;
using Spirefold.Authoring.Models;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Social;

/// <summary>A meadow with three steps for those who lead. They hop up one after the other, the best one last.</summary>
internal static class ContestStage
{
    private const float StepWidth = 212;
    private const float Unit = 500;

    private static readonly (float X, float Height, uint Color)[] Steps = [(0, 160, 0xF5BE45), (-StepWidth, 108, 0xAEC6DA), (StepWidth, 72, 0xDFA878)];

    private static readonly Material Solid = MakeSolid();

    private static readonly AnimationController Hops = MakeHops();

    /// <param name="x">Of the middle step, from the middle of the stage.</param>
    public static PodiumViewModel AddTo(CanvasRect stage, float x)
    {
        var place = CanvasRect.New("Podium", AddMeadow(stage)).Sized(0, 0).At(Align.Bottom, x, 128);
        var podium = place.SceneObject.Add<PodiumViewModel>();
        place.SceneObject.Add<Animator>().Controller = Hops;
        foreach (var (step, height, color) in Steps.Reverse())
        {
            AddStep(CanvasRect.New("Step", place).Sized(0, 0).At(Align.Center, step), height, color);
        }

        podium.Leaders = [.. Steps.Select((step, index) => AddLeader(place, index + 1, step.X, step.Height))];
        return podium;
    }

    /// <summary>Sky and hills. What stands there goes onto the returned rectangle, which cuts it.</summary>
    public static CanvasRect AddMeadow(CanvasRect stage)
    {
        stage.Fill(Color.Rgb(0xD6EEF4), 28);
        var window = CanvasRect.New("Window", stage).Over();
        window.SceneObject.Add<ClipArea>().Radius = 28;
        AddHill(1500, -300, 190, 0xB9DC93);
        AddHill(1700, 420, 160, 0xA4D07A);
        return window;

        void AddHill(float size, float x, float height, uint color) =>
            CanvasRect.New("Hill", window).Sized(size, size).At(Align.Bottom, x, height - size).Fill(Color.Rgb(color), size / 2);
    }

    private static void AddStep(CanvasRect place, float height, uint color)
    {
        var kit = new MeshKit();
        kit.Box(StepWidth / Unit, height / Unit, 0.3f, color, 0.01f);
        var tilt = new SceneObject("Tilt", place.SceneObject);
        (tilt.Transform.LocalEulerAngles, tilt.Transform.LocalScale, tilt.Transform.LocalPosition) = (new Vector3(-14, 0, 0), new Vector3(Unit), new Vector3(0, 0, 200));
        tilt.Add<MeshFilter>().Mesh = kit.ToMesh("Step");
        tilt.Add<MeshRenderer>().SharedMaterial = Solid;
        place.Line($"{Array.FindIndex(Steps, s => s.Height == height) + 1}", new TextLook(64, FontWeight.Bold, Theme.CardColor), Align.Center)
            .Sized(100, 80).At(Align.Center, 0, (height / 2) - 10);
    }

    private static ChatMessageViewModel AddLeader(CanvasRect podium, int rank, float x, float height)
    {
        var place = CanvasRect.New($"Leader{rank}", podium).Sized(0, 0).At(Align.Center, x);
        var leader = place.SceneObject.Add<ChatMessageViewModel>();
        var hop = new SceneObject("Hop", place.SceneObject);
        var feet = CanvasRect.New("Feet", hop.Transform).Sized(0, 0);
        feet.LocalPosition = new Vector3(0, height * 0.97f, 0);
        feet.ShowsFigure(nameof(ChatMessageViewModel.Face), 290).Movement = rank == 1 ? nameof(CitizenState.CELEBRATE) : nameof(CitizenState.WAITING);
        place.PlayerName(Theme.Body, Align.Center).At(Align.Center, 0, -42);
        place.Line("", Theme.Value, Align.Center).Shows(nameof(ChatMessageViewModel.GetRep), "{0:N0}").Sized(StepWidth, 48).At(Align.Center, 0, -88);
        CanvasRect.New("Touch", place).Sized(StepWidth, height + 290).At(Align.Bottom).SceneObject.Add<HitArea>().RectOf().Calls(nameof(ChatMessageViewModel.VisitCity));
        return leader;
    }

    private static Material MakeSolid()
    {
        var material = new Material(Shader.Lit, "Steps");
        material.EnableKeyword("_VARIANT_UI");
        return material;
    }

    private static AnimationController MakeHops()
    {
        const float Pause = 0.22f;
        var clip = new AnimationClip("hop");
        for (var rank = 3; rank >= 1; rank--)
        {
            var begin = 0.2f + ((3 - rank) * Pause);
            clip.Animate($"Leader{rank}/Hop", AnimatedValue.Y, Curve.Through((0, 0), (begin, 0), (begin + 0.16f, 54), (begin + 0.34f, 0), (begin + 0.42f, 9), (begin + 0.5f, 0)))
                .Scale($"Leader{rank}/Hop", Curve.Through((0, 0.01f), (begin, 0.01f), (begin + 0.16f, 1.05f), (begin + 0.3f, 1)));
        }

        var controller = new AnimationController("LeadersHop");
        controller.State("hop", clip);
        return controller;
    }
}
