using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// A small piece of the interface that stays over a point of the city: a bubble over a building, a pin over a hero. It shows under the screens
/// that it was given to, and hands its clicks to its owner. Pins are pooled.
/// </summary>
/// <remarks>In a template it lies above its content, where a <see cref="TapForwarder"/> brings it the taps.</remarks>
public sealed class GuitarPick : Component, IPointerClickHandler
{
    // Every pin that was spawned and not returned.
    private static readonly PerHost<HashSet<GuitarPick>> picks = new(static () => []);

    // How far each of them is from the city's camera.
    private static readonly PerHost<Dictionary<SceneObject, float>> distances = new(static () => []);

    private readonly HashSet<GameController> pickLayers = [];

    // While nothing moves, the canvas need not be told of a move either.
    private (Vector3 Place, Vector3 Scale)? shown;

    // What was last seen of it, around its place and at scale 1.
    private (Vector3 Low, Vector3 High) plate;

    // Where it shows instead, while the mouse is there.
    private PinSeat? kept;

    /// <summary>All that are in use.</summary>
    public static IReadOnlyCollection<GuitarPick> All => picks.Value;

    /// <summary>The scale at the curve's 1.</summary>
    [Authored]
    public float MaxZoomScale { get; set; } = 1;

    /// <summary>The scale at the curve's 0.</summary>
    [Authored]
    public float MinZoomScale { get; set; } = 0.25f;

    /// <summary>From the camera's zoom to the way between the two scales.</summary>
    [Authored] public Curve scaleCurve = Curve.Line(0, 0, 1, 1);

    /// <summary>Away from the camera along the ground, and up.</summary>
    [Authored]
    public Vector2 ZoomOffset { get; set; }

    /// <summary>Added to the followed point, in tiles.</summary>
    [Authored]
    public Vector3 FollowOffset { get; set; }

    /// <summary>Says how it makes room for others.</summary>
    [Authored]
    public PinKind Kind { get; set; }

    /// <summary>What is to be seen of the pin.</summary>
    [Authored]
    public SceneObject? Content { get; set; }

    /// <summary>From farther away the sign beside them says enough. Under a screen there are few to read.</summary>
    [Authored]
    public SceneObject? Words { get; set; }

    /// <summary>The camera's zoom from which they show. A young city begins nearer than by default, a grown one farther away.</summary>
    [Authored]
    public float WordsFrom { get; set; } = 0.7f;

    /// <summary>The pooled object that is moved; the pin itself may lie below it.</summary>
    public SceneObject? Control { get; private set; }

    public SceneObject? Follow { get; set; }

    /// <summary>The player has opened it. Until he closes it, it makes room like a <see cref="PinKind.Call"/>, whatever its kind.</summary>
    public bool IsOpen { get; set; }

    /// <summary>It doesn't show where it would hide that.</summary>
    public BoxCollider? Spared { get; set; }

    /// <summary>Gets the pin's clicks.</summary>
    public SceneObject? Owner { get; set; }

    public PinSeat Seat { get; private set; }

    /// <summary>Without one the pin is visible.</summary>
    public Observable<bool>? isVisible;

    /// <summary>Called each frame in which the pin is hidden.</summary>
    public Action? OnHidden { get; set; }

    private bool IsSeen => Content is { ActiveInHierarchy: true };

    private PinRules Rules => PinRules.Of(IsOpen ? PinKind.Call : Kind);

    /// <summary>Under a screen pins are what the player is busy with, and keep their places.</summary>
    private bool MakesRoom => ToDoList.Controller is null || Rules.StepsUp;

    /// <summary>Hidden until it has found its place.</summary>
    public static GuitarPick Spawn(SceneObject template)
    {
        var control = ModelRoot.Instance.PrefabPool.Get(template)!;
        GameHelper.SetParentAndReset(control, UIContext.Instance.GuitarPickRoot);
        var pick = control.GetBelow<GuitarPick>(includeInactive: true) ?? throw new ArgumentException($"{template.Name} has no pin.", nameof(template));
        picks.Value.Add(pick);
        (pick.Control, pick.shown, pick.plate) = (control, null, default);
        if (pick.Content != null)
        {
            pick.Content.Active = false;
        }

        return pick;
    }

    /// <summary>Returns all pins of an owner; without one, those whose owner is gone.</summary>
    public static void Kill(SceneObject? owner)
    {
        foreach (var pick in picks.Value.Where(p => p.Owner == owner).ToArray())
        {
            pick.Return();
        }
    }

    public static void KillLayer(GameController controller)
    {
        foreach (var pick in picks.Value.Where(p => p.pickLayers.Contains(controller)).ToArray())
        {
            pick.Return();
        }
    }

    /// <summary>No pin may be spawned or returned while these are walked.</summary>
    public static IEnumerable<GuitarPick> Find(SceneObject? owner) => picks.Value.Where(p => p.Owner == owner);

    /// <summary>How far up something else has to go from its place to cover no pin.</summary>
    public static float FindWayOver(Vector3 low, Vector3 high)
    {
        var way = Vector3.Zero;
        while (picks.Value.FirstOrDefault(p => p.IsSeen && p.Seat.Covers(low + way, high + way)) is { } pin)
        {
            way.Y = pin.Seat.High.Y - low.Y + 1;
        }

        return way.Y;
    }

    /// <summary>Whether it is seen where a part of the screen lies.</summary>
    public bool LiesOver(CanvasRect part)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        part.GetWorldCorners(corners);
        return IsSeen && Seat.Covers(corners[0], corners[2]);
    }

    /// <summary>Shows where one like it was, until the mouse leaves that place: a quick click meets what it is meant for.</summary>
    public void Keep(PinSeat seat) => kept = seat;

    /// <summary>Lets it show while that screen is on top.</summary>
    public void SetLayer(GameController? controller)
    {
        if (controller is not null)
        {
            pickLayers.Add(controller);
        }
    }

    /// <summary>Back to the pool, with nothing left of its last use.</summary>
    public void Return()
    {
        picks.Value.Remove(this);
        (Follow, Owner, Spared, isVisible, OnHidden, IsOpen, kept) = (null, null, null, null, null, false, null);
        pickLayers.Clear();
        if (Control is { } control)
        {
            Control = null;
            distances.Value.Remove(control);
            ModelRoot.Instance.PrefabPool.Return(control);
        }
    }

    public void OnPointerClick(PointerEvent data)
    {
        if (Content != null && Content.Active)
        {
            EventSystem.Call(Owner, data, static (IPointerClickHandler h, PointerEvent e) => h.OnPointerClick(e));
        }
    }

    /// <summary>Puts it in place and decides whether it shows. Each frame does so; a new pin may want to at once.</summary>
    public void Place()
    {
        // Without an interface there is nothing to place.
        if (Control is not { } control || UIContext.Instance.UICamera is null)
        {
            return;
        }

        if (Follow == null)
        {
            Return();
            return;
        }

        if (Content is { Active: true })
        {
            Measure(control.Transform);
        }

        Move(control, Follow.Transform.Position);
        Sort(control.Transform);
        Show();
    }

    protected override void OnLateUpdate() => Place();

    protected override void OnDestroy()
    {
        picks.Value.Remove(this);
        if (Control is { } control)
        {
            distances.Value.Remove(control);
            control.Destroy();
        }
    }

    private void Move(SceneObject control, Vector3 followed)
    {
        var (ui, camera) = (UIContext.Instance, GameboardCameraSystem.Instance);
        var city = ui.CityCamera!;
        var way = followed - city.Transform.Position;
        var ahead = way with { Y = 0 };
        ahead = ahead == Vector3.Zero ? ahead : Vector3.Normalize(ahead);
        var point = followed + FollowOffset + (ahead * ZoomOffset.X) + (Vector3.UnitY * ZoomOffset.Y);
        var view = city.WorldToViewport(point);
        distances.Value[control] = view.LengthSquared() * Rules.Distance;
        var place = ui.UICamera!.ViewportToWorld(view);
        var zoom = camera.Zoom.Value + camera.ExtraZoom.Value;
        var share = Math.Clamp(scaleCurve.Evaluate(zoom), 0, 1);
        var scale = new Vector3(float.Lerp(MinZoomScale, MaxZoomScale, share));
        var (low, high) = (plate.Low * scale, plate.High * scale);
        Words?.Active = zoom > WordsFrom || !MakesRoom;
        if (MakesRoom)
        {
            place.Y += FindWayUp(place + low, place + high);
            place += FindWayAside(view, place + low, place + high);
        }

        place.Y += HudCard.FindWayOut(place + low, place + high);
        if (Rules.StaysOnScreen)
        {
            place += HudCard.FindRoom(place + low, place + high);
        }

        kept = kept is { IsUnderMouse: true } ? kept : null;
        place = kept?.Place ?? place;
        Seat = new PinSeat(place, place + low, place + high);
        scale = control.Transform.Parent is { } parent ? scale / parent.WorldScale : scale;
        if (shown != (place, scale))
        {
            shown = (place, scale);
            (control.Transform.Position, control.Transform.LocalScale) = (place, scale);
        }
    }

    /// <summary>It is read whole or not at all: beside the screen's edge it stays inside while its place does, and leaves with it.</summary>
    private static Vector3 FindWayAside(Vector3 view, Vector3 low, Vector3 high)
    {
        var camera = UIContext.Instance.UICamera!;
        var (start, end) = (camera.ViewportToWorld(view with { X = 0, Y = 0 }), camera.ViewportToWorld(view with { X = 1, Y = 1 }));
        return new Vector3(Along(view.X, start.X, end.X, low.X, high.X), Along(view.Y, start.Y, end.Y, low.Y, high.Y), 0);

        static float Along(float place, float start, float end, float low, float high) => place switch
        {
            < 0 => Math.Min(0, start - high),
            > 1 => Math.Max(0, end - low),
            _ => Math.Max(0, start + Theme.Margin - low) + Math.Min(0, end - Theme.Margin - high),
        };
    }

    private float FindWayUp(Vector3 low, Vector3 high)
    {
        var way = Vector3.Zero;
        while (FindOver(low + way, high + way) is { } other)
        {
            way.Y = other.Seat.High.Y - low.Y + 1;
        }

        return Rules.StepsUp || way.Y <= high.Y - low.Y ? way.Y : 0;
    }

    /// <summary>One of those that have the place before it, if any lies there.</summary>
    private GuitarPick? FindOver(Vector3 low, Vector3 high)
    {
        // It has to be seen once, so that its size is known.
        if (plate == default)
        {
            return null;
        }

        foreach (var other in picks.Value)
        {
            if (other != this && (other.Rules.StepsUp || !Rules.StepsUp) && other.IsSeen && IsNearer(other) && other.Seat.Covers(low, high))
            {
                return other;
            }
        }

        return null;
    }

    private bool IsNearer(GuitarPick other) => distances.Value.GetValueOrDefault(other.Control!) < distances.Value.GetValueOrDefault(Control!);

    // Farther ones come first among the siblings, and so lie behind. Each pin only ever moves itself forward.
    private static void Sort(Transform control)
    {
        var siblings = control.Parent?.Children ?? [];
        var known = distances.Value;
        var (own, index) = (known[control.SceneObject], control.SiblingIndex);
        var target = index;
        while (target > 0 && known.TryGetValue(siblings[target - 1].SceneObject, out var other) && own > other)
        {
            target--;
        }

        if (target != index)
        {
            control.SiblingIndex = target;
        }
    }

    private void Show()
    {
        var isHiddenByScreen = ToDoList.Controller is { } top && !pickLayers.Contains(top);
        var shows = isVisible?.Value != false && !isHiddenByScreen && !HidesSpared();
        if (Content != null)
        {
            Content.Active = shows && (!MakesRoom || Rules.StepsUp || FindOver(Seat.Low, Seat.High) is null);
        }

        if (!shows)
        {
            OnHidden?.Invoke();
        }
    }

    private bool HidesSpared()
    {
        if (Spared == null)
        {
            return false;
        }

        var (low, high) = UIContext.Instance.FindOnCanvas(Spared.Bounds);
        return Seat.Covers(low, high);
    }

    private void Measure(Transform control)
    {
        // While it is pressed, its face is smaller. Measured then, it could lose its place to another pin, and the click with it.
        if (Content!.GetBelow<Box>()?.Rect is { } face && face.LocalScale == Vector3.One)
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            face.GetWorldCorners(corners);
            plate = ((corners[0] - control.Position) / control.WorldScale, (corners[2] - control.Position) / control.WorldScale);
        }
    }
}
