using System.Numerics;

namespace Spirefold.Engine.Tests;

public sealed class LifeCycleTests : IDisposable
{
    private static readonly List<string> Calls = [];
    private readonly HeadlessHost host = new();

    public LifeCycleTests() => Calls.Clear();

    public void Dispose() => host.Dispose();

    [Fact]
    public void HooksRunInOrderThroughAWholeLife()
    {
        var parent = new SceneObject("parent");
        parent.Add<Recorder>();
        var child = new SceneObject("child", parent);
        child.Add<Recorder>();
        Expect("parent awake", "parent enable", "child awake", "child enable");

        host.Step();
        Expect("parent start", "child start", "parent update", "child update", "parent late", "child late");

        parent.Active = false;
        host.Step();
        Expect("parent disable", "child disable");

        parent.Active = true;
        parent.Destroy();
        Assert.True(child == null);
        Assert.Equal("child", child!.Name);
        Expect("parent enable", "child enable");

        host.Step();
        Expect("child disable", "child destroy", "parent disable", "parent destroy");
    }

    [Fact]
    public void InactiveObjectsAwakeAtTheirFirstActivation()
    {
        var sleeper = new SceneObject("sleeper") { Active = false };
        sleeper.Add<Recorder>();
        host.Step();
        Expect();

        sleeper.Active = true;
        Expect("sleeper awake", "sleeper enable");
    }

    [Fact]
    public void AFailingHookEndsOnlyItself()
    {
        var bad = Canvas.Create().Rect.SceneObject.Add<Box>().SceneObject;
        bad.Add<Failing>();
        bad.Add<FailingModule>();
        Screen.Resized += Fail;
        host.Resize(500, 500);
        Screen.Resized -= Fail;
        bad.Get<Box>()!.RefreshMesh();
        new SceneObject("good").Add<Recorder>();
        host.Step();
        Assert.Contains("good update", Calls);
    }

    [Fact]
    public void DestructionHappensOnceWhateverComesTogether()
    {
        var parent = new SceneObject("parent");
        var child = new SceneObject("child", parent);
        child.Add<Recorder>();
        Calls.Clear();
        child.Destroy();
        parent.Destroy();
        Assert.Null(parent.GetBelow<Recorder>(includeInactive: true));
        Assert.Single(parent.Transform.Children);
        child.DestroyNow();
        Assert.Empty(parent.Transform.Children);
        host.Step();
        Expect("child disable", "child destroy");

        // Out of the way of its parent's end it still has one.
        var (tray, cell) = (new SceneObject("tray"), new SceneObject("cell"));
        cell.Transform.SetParent(tray.Transform);
        cell.Add<Recorder>();
        Calls.Clear();
        tray.Destroy();
        cell.Transform.SetParent(null);
        host.Step();
        Expect("cell disable", "cell destroy");
    }

    [Fact]
    public void QuitComesBeforeTheMassDisable()
    {
        new SceneObject("a").Add<Recorder>();
        new SceneObject("b").Add<Recorder>();
        Calls.Clear();
        host.Dispose();
        Expect("a quit", "b quit", "b disable", "b destroy", "a disable", "a destroy");
    }

    [Fact]
    public void WorldValuesFollowInTheSameCall()
    {
        var parent = new SceneObject("parent");
        var child = new SceneObject("child", parent);
        child.Transform.LocalPosition = Vector3.UnitZ;
        parent.Transform.LocalEulerAngles = new Vector3(0, 90, 0);
        Near(Vector3.UnitX, child.Transform.Position);

        parent.Transform.LocalScale = new Vector3(2);
        child.Transform.SetParent(null);
        Near(new Vector3(2, 0, 0), child.Transform.LocalPosition);
        Near(new Vector3(0, 90, 0), child.Transform.LocalEulerAngles);
        Near(new Vector3(2), child.Transform.LocalScale);

        // Positive pitch looks down, positive roll turns +x towards +y.
        Assert.True(Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(30, 0, 0)).Y < 0);
        Assert.True(Vector3.Transform(Vector3.UnitX, Angles.FromEuler(0, 0, 30)).Y > 0);
        Near(new Vector3(345, 315, 15), Angles.ToEuler(Angles.FromEuler(345, 315, 15)));
    }

    private static void Expect(params string[] calls)
    {
        Assert.Equal(calls, Calls);
        Calls.Clear();
    }

    private static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 1e-3f, $"expected {expected}, got {actual}");

    private sealed class Recorder : Component
    {
        protected override void OnAwake() => Note("awake");

        protected override void OnEnable() => Note("enable");

        protected override void OnStart() => Note("start");

        protected override void OnUpdate() => Note("update");

        protected override void OnLateUpdate() => Note("late");

        protected override void OnDisable() => Note("disable");

        protected override void OnDestroy() => Note("destroy");

        protected override void OnQuit() => Note("quit");

        private void Note(string hook) => Calls.Add($"{Name} {hook}");
    }

    private static void Fail() => throw new InvalidOperationException("on purpose");

    private sealed class Failing : Component, IMeshModifier
    {
        public void ModifyMesh(CanvasMesh mesh) => Fail();

        protected override void OnUpdate() => Fail();
    }

    private sealed class FailingModule : PointerModule
    {
        protected internal override void Process() => Fail();
    }
}
