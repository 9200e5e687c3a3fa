/*
 * Plays authored clips on scene objects, step by step, and compares poses, states and calls with
 * values worked out by hand. MakeFigure authors a figure with a controller of two states, and Load
 * sends it through a bundle, so the animator test runs on what came out of the bytes. Ears writes
 * down what clip events and the Teller behaviour tell it, in order. The second test does without a
 * controller and steers a ClipPlayer directly.
 */
using System.Numerics;

namespace Spirefold.Engine.Tests;

public sealed class AnimatorTests : IDisposable
{
    /// <summary>
    /// A step of 0.125 s is exact in binary, so whole numbers of steps meet the ends of clips and
    /// blends.
    /// </summary>
    private readonly HeadlessHost host = new() { FrameSeconds = 0.125 };

    public AnimatorTests() => Clock.MaxDelta = 1;

    public void Dispose() => host.Dispose();

    [Fact]
    public void AnAuthoredFigureFollowsTriggersAndTellsOfItsStates()
    {
        var figure = Load(MakeFigure());
        var animator = figure.Get<Animator>()!;
        var ears = figure.Get<Ears>()!;
        var arm = figure.Find("body/arm")!.Transform;
        Assert.Equal(new Vector3(0, 2, 0), arm.LocalPosition);

        host.Step();
        Assert.Equal(("idle", 2f), (animator.State.Name, animator.State.Length));
        // The curve climbs 1 per second and is added to the resting place: 2 + 0.125 after one
        // step.
        Assert.Equal(2.125f, arm.LocalPosition.Y, 1e-4);

        // A trigger that the controller doesn't have is ignored.
        animator.SetTrigger("unknown");
        animator.SetTrigger("wave");
        // 3 isn't greater than 3, so the figure stays idle. The trigger isn't used up by that:
        // raising the number to 4 is enough for the next step.
        animator.SetInt("times", 3);
        host.Step();
        Assert.Equal("idle", animator.State.Name);
        animator.SetInt("times", 4);
        host.Step();
        Assert.Equal("wave", animator.State.Name);

        // The old pose gives way over half a second; the clip then turns the arm, and leaves it where it rests.
        Assert.Equal(2.25f, arm.LocalPosition.Y, 1e-4);
        host.StepSeconds(0.25);
        // The blend runs from 2.25 to the resting 2, so halfway through its 0.5 s the arm is at
        // 2.125.
        Assert.Equal(2.125f, arm.LocalPosition.Y, 1e-4);
        host.StepSeconds(0.25);
        Assert.Equal(2, arm.LocalPosition.Y, 1e-4);
        // The clip turns 90 degrees in 1 s, and 0.5 s of it have passed.
        Assert.Equal(45, arm.LocalEulerAngles.Z, 1e-3);

        host.StepSeconds(0.5);
        Assert.Equal("idle", animator.State.Name);
        Assert.Equal(["enter wave", "cheer loudly 7", "exit wave"], ears.Heard);

        var behaviour = animator.GetBehaviour<Teller>()!;
        // The clip's second takes eight steps; the last one leaves the state, and seven count as
        // updates.
        Assert.Equal(7, behaviour.Updates);
        // Each instance has a behaviour of its own, so fields such as ears aren't shared between
        // figures.
        Assert.NotSame(behaviour, figure.Instantiate().Get<Animator>()!.GetBehaviour<Teller>());

        // Code may move what stands still; and whoever is put away begins anew.
        animator.Play("wave");
        figure.Active = false;
        figure.Active = true;
        Assert.Equal(("idle", 0), (animator.State.Name, animator.GetInt("times")));
        figure.DestroyNow();
        Assert.Equal("gone", ears.Heard[^1]);
    }

    [Fact]
    public void AClipPlaysStopsAndShowsAnyOfItsMoments()
    {
        var clip = new AnimationClip("open").Animate("", AnimatedValue.Yaw, Curve.Line(0, 0, 1, 90)).At(1, "Cheer", "end");
        var door = new SceneObject("door");
        door.Transform.LocalEulerAngles = new Vector3(0, 10, 0);
        var ears = door.Add<Ears>();
        var player = door.Add<ClipPlayer>();
        player.Clips = [clip];
        Assert.False(player.Play("close"));
        Assert.True(player.Play("open"));
        // Setting the time doesn't pose the door by itself here: Sample applies the moment, and
        // Stop keeps the following second from moving on from it.
        player.NormalizedTime = 0.5f;
        player.Sample();
        player.Stop();
        host.StepSeconds(1);
        // The clip's angle comes on top of the door's own 10 degrees: 10 + 45 halfway, and 10 + 90
        // at the end.
        Assert.Equal(55, door.Transform.LocalEulerAngles.Y, 1e-3);

        player.Play();
        host.StepSeconds(2);
        // The clip doesn't loop, so after 2 s it has stopped and stays at its end.
        Assert.Equal((false, 1f), (player.IsPlaying, player.NormalizedTime));
        Assert.Equal(100, door.Transform.LocalEulerAngles.Y, 1e-3);
        // The event was given no number, and the method receives 0 for it.
        Assert.Equal(["cheer end 0"], ears.Heard);
    }

    private static SceneObject MakeFigure() => Template.Author(() =>
    {
        var controller = new AnimationController("Figure").Trigger("wave").Int("times");
        controller.State("idle", new AnimationClip("idle") { Loops = true }.Animate("body/arm", AnimatedValue.Y, Curve.Line(0, 0, 2, 2)));
        controller.State("wave", new AnimationClip("wave").Animate("body/arm", AnimatedValue.Roll, Curve.Line(0, 0, 1, 90)).At(0.5f, "Cheer", "loudly", 7), 1, new Teller());
        // Both conditions must hold in the same step, and the change takes half a second. The way
        // back to idle waits for the end of the clip.
        controller.GoFromAny("wave").If("wave").If("times", ValueTest.Greater, 3).Over(0.5f);
        controller.Go("wave", "idle").AtEnd();
        var root = new SceneObject("Figure");
        root.Add<Ears>();
        root.Add<Animator>().Controller = controller;
        new SceneObject("arm", new SceneObject("body", root)).Transform.LocalPosition = new Vector3(0, 2, 0);
        return root;
    });

    /// <summary>
    /// Writes the template to bytes and reads it back. The bundle is unloaded once the figure is
    /// made, so the figure must go on working without it.
    /// </summary>
    private static SceneObject Load(SceneObject template)
    {
        var writer = new BundleWriter("figures");
        writer.Add(template);
        var bundle = new Bundle("figures", writer.ToBytes());
        var figure = bundle.Load<SceneObject>(template.Name)!.Instantiate();
        bundle.Unload();
        return figure;
    }

    private sealed class Ears : Component
    {
        public List<string> Heard { get; } = [];

        /// <summary>
        /// Called by its name from the clip event, with the event's arguments; a new name here
        /// needs the same change in the clips.
        /// </summary>
        private void Cheer(string how, int count) => Heard.Add($"cheer {how} {count}");
    }

    private sealed class Teller : StateBehaviour
    {
        private Ears? ears;

        public int Updates { get; private set; }

        /// <summary>
        /// The behaviour belongs to the controller, so it finds the object's Ears through the
        /// animator on entering.
        /// </summary>
        public override void OnStateEnter(Animator animator, AnimationStateInfo state, int layer)
        {
            ears = animator.SceneObject.Get<Ears>();
            ears!.Heard.Add($"enter {state.Name}");
        }

        public override void OnStateUpdate(Animator animator, AnimationStateInfo state, int layer) => Updates++;

        public override void OnStateExit(Animator animator, AnimationStateInfo state, int layer) => ears!.Heard.Add($"exit {state.Name}");

        /// <summary>
        /// A behaviour whose state was never entered has no ears yet, hence the null check that
        /// OnStateExit can do without.
        /// </summary>
        public override void OnDestroy() => ears?.Heard.Add("gone");
    }
}
