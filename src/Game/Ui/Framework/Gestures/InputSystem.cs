using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Turns fingers, mouse and wheel into gestures on the objects under them. The frontmost object that offers a drag, a hold or a click takes it;
/// one that takes clicks ends the search, unless it <see cref="IAllowsDragInput"/>.
/// </summary>
public sealed class InputSystem
{
    // Squared pixels that a finger may stray before its press is neither a hold nor a click.
    private const float kClickThreshold = 32 * 32;
    private const float ScrollScale = 100;
    private const float LeastScroll = 0.0001f;
    private const float SecondsToRest = 2;

    // A mouse that moves may be on its way to the next thing.
    private const float SecondsToReach = 0.5f;

    // Between two clicks of someone who clicks on without looking.
    private const float SecondsToLook = 0.7f;

    private readonly List<PointerHit> _raycastResults = [];
    private readonly PointerTargets targets = new();

    // One for each finger that was ever seen.
    private readonly List<TouchData> touchData = [];

    private double restsFrom;
    private double reachesUntil;
    private (PinSeat Seat, double Until) ended;

    // What the right button turns.
    private SceneObject? turned;
    private TwoFingerGesture? turn;

    /// <summary>A finger that begins or goes on.</summary>
    public event Action<PointerEvent>? AnyTouch;

    public event Action<PointerEvent>? AnyClick;

    public event Action<PointerEvent>? AnyDrag;

    /// <summary>A click on something that may have no input now.</summary>
    public event Action<SceneObject>? Refused;

    public event Action<PointerEvent>? AnyTiltPeek;

    public event Action<PointerEvent>? AnyTwistPinch;

    public static InputSystem Instance => ModelRoot.Instance.InputSystem;

    /// <summary>Takes what nothing under the finger claims: the board's camera.</summary>
    public SceneObject? CatchAllObject { get; set; }

    /// <summary>A finger or a mouse button is down, or was a moment ago.</summary>
    public bool IsHandBusy => Clock.Game < restsFrom;

    /// <summary>The mouse moves, or did a moment ago. What comes now would lie under a press that was meant for something else.</summary>
    public bool IsHandReaching => Clock.Game < reachesUntil;

    /// <summary>For each frame in which a finger or a mouse button is down.</summary>
    public void NoteHand() => restsFrom = Clock.Game + SecondsToRest;

    /// <summary>For each frame in which the mouse moves.</summary>
    public void NoteReach() => reachesUntil = Clock.Game + SecondsToReach;

    /// <summary>Whether the lesson that runs and the screen on top let an object have input.</summary>
    public bool CheckEnabledUI(SceneObject? go) => InputGate.IsOpenFor(go);

    /// <summary>A pin that the player clicked is gone. Who clicks on there as quickly means that, and nothing that has come in its place.</summary>
    public void EndClicks(PinSeat seat) => ended = (seat, Clock.Game + SecondsToLook);

    /// <summary>A finger comes down. While input is disabled it goes unheard until it comes down again.</summary>
    public void CreateTouch(int input, Vector2 position)
    {
        if (InputGate.IsClosed)
        {
            return;
        }

        if (Clock.Game < ended.Until && ended.Seat.IsUnderMouse)
        {
            EndClicks(ended.Seat);
            return;
        }

        EndTurn();
        if (Find(input) is not { } touch)
        {
            touch = new TouchData(input);
            touchData.Add(touch);
        }

        (touch.done, touch.refused) = (false, null);
        touch.eventData.StartAt(position);
        Tell(AnyTouch, touch.eventData);
        if (!OfferToHits(touch))
        {
            CreateGesture(touch, CatchAllObject);
        }

        // A press anywhere else takes the keys from a text field.
        if (EventSystem.Selected != touch.buttonHandler)
        {
            EventSystem.Select(null);
        }
    }

    /// <summary>Before the touches of a frame are processed: a finger that none of them names was lifted.</summary>
    public void PreprocessTouches() => touchData.ForEach(static t => t.released = true);

    /// <summary>Carries one finger on by a frame.</summary>
    public void ProcessTouch(int input, Vector2 position, bool released)
    {
        if (Find(input) is not { } touch || (touch.done && !TakeOverDrag(touch, position, released)))
        {
            return;
        }

        var data = touch.eventData;
        Tell(AnyTouch, data);
        data.Delta = position - data.Position;
        data.Position = position;
        Drag(touch);
        if (Vector2.DistanceSquared(position, data.PressPosition) > kClickThreshold)
        {
            touch.CancelHold();
            touch.CancelClick();
        }
        else
        {
            InputGate.Call<IHoldHandler>(touch.heldHandler, data, static (h, e) => h.OnPointerHeld(e));
        }

        touch.released = released;
    }

    /// <summary>Ends the touch of every finger that was lifted in this frame.</summary>
    public void ReleaseTouches() => ReleaseTouch(null, markDone: true);

    /// <summary>
    /// Ends the touch that an event belongs to; all of them without one. A pointer-down handler that doesn't want the press after all
    /// gives it to the objects behind by this, without marking it done.
    /// </summary>
    public void ReleaseTouch(PointerEvent? eventData, bool markDone)
    {
        for (var i = 0; i < touchData.Count; i++)
        {
            if (eventData is null || ReferenceEquals(touchData[i].eventData, eventData))
            {
                End(touchData[i], markDone);
            }
        }
    }

    /// <summary>Ends all gestures as if every finger had been lifted: what is pressed is clicked.</summary>
    public void CancelInput()
    {
        PreprocessTouches();
        ReleaseTouches();
    }

    /// <summary>Takes back every press and hold. Before <see cref="CancelInput"/> it keeps what is pressed from being clicked.</summary>
    public void CancelPotentialClicks()
    {
        for (var i = 0; i < touchData.Count; i++)
        {
            touchData[i].CancelHold();
            touchData[i].CancelClick();
        }
    }

    /// <summary>The finger that drags now will drag this object, as soon as its present gesture has been cancelled.</summary>
    public void ContinueDrag(SceneObject go)
    {
        if (touchData.Find(static t => !t.done && t.dragHandler != t.pendingDragHandler) is { } touch)
        {
            touch.pendingDragHandler = go;
        }
    }

    /// <summary>Turns the wheel, by 1 for a notch, over the frontmost object that scrolls.</summary>
    public void ProcessMouseWheel(float mouseWheel)
    {
        var amount = mouseWheel * ScrollScale;
        if (MathF.Abs(amount) > LeastScroll)
        {
            EndTurn();
            EventSystem.Call(targets.FindScrolled(CatchAllObject), amount, static (IScrollHandler h, float a) => h.OnScroll(Input.PointerPosition, a));
        }
    }

    /// <summary>For keys that move the city as long as they are held. Screens keep them from it, except those that plan on it.</summary>
    /// <param name="way">On the screen, at most 1 long.</param>
    public void ProcessMoveKeys(Vector2 way)
    {
        if (CatchAllObject != null)
        {
            var isFree = way != default && !CitizenViewModel.IsAnyWatched && !InputGate.IsClosed && ToDoList.Controller is null or PlanningController && CheckEnabledUI(CatchAllObject);
            EventSystem.Call(CatchAllObject, isFree ? way : default, static (IMoveKeysHandler h, Vector2 w) => h.OnMoveKeys(w));
        }
    }

    /// <summary>For keys that move lists and pages: the one under the pointer, or else in the middle of the screen. False when there is none.</summary>
    public bool ProcessKey(Key key) =>
        targets.OfferKey(key, Input.PointerPosition) || targets.OfferKey(key, new Vector2(Screen.Width, Screen.Height) / 2);

    /// <summary>
    /// The right button came down. Until it is lifted the mouse is like two fingers: from side to side it turns them, up and down it moves them.
    /// </summary>
    public void BeginTurn(Vector2 position)
    {
        if (InputGate.IsClosed || touchData.Exists(static t => !t.done) || targets.FindTurned(position, CatchAllObject) is not { } target)
        {
            return;
        }

        // What is turned may have to come to rest first, as under a finger.
        var finger = new PointerEvent();
        finger.StartAt(position);
        InputGate.Call<IBeginDragHandler>(target, finger, static (h, e) => h.OnBeginDrag(e));
        InputGate.Call<IEndDragHandler>(target, finger, static (h, e) => h.OnEndDrag(e));
        (turned, turn) = (target, TwoFingerGesture.OfMouse(position));
        BeginTiltPeek(target, turn);
    }

    public void Turn(Vector2 position)
    {
        if (turn is not null)
        {
            turn.FollowMouse(position);
            TwistPinch(turned, turn);
        }
    }

    public void EndTurn()
    {
        if (turn is { } ended)
        {
            turn = null;
            EndTiltPeek(turned, ended);
        }
    }

    /// <summary>Tells the selected object that a frame has come: text fields read the keys then.</summary>
    public void UpdateSelected()
    {
        if (CheckEnabledUI(EventSystem.Selected))
        {
            EventSystem.UpdateSelected();
        }
    }

    // A gesture comes to its end, whatever its listeners do: screens wait for that.
    private static void Tell<T>(Action<T>? listeners, T what)
    {
        using var outlasting = Listeners.Outlast();
        listeners?.Raise(what);
    }

    private TouchData? Find(int input)
    {
        foreach (var touch in touchData)
        {
            if (touch.id == input)
            {
                return touch;
            }
        }

        return null;
    }

    private TouchData? FindDragging(SceneObject target, TouchData except)
    {
        foreach (var touch in touchData)
        {
            if (touch != except && touch.dragHandler == target)
            {
                return touch;
            }
        }

        return null;
    }

    private bool OfferToHits(TouchData touch)
    {
        EventSystem.HitTest(touch.eventData.Position, _raycastResults);
        foreach (var hit in _raycastResults)
        {
            touch.eventData.Hit = hit;
            if (CreateGesture(touch, hit.SceneObject))
            {
                return true;
            }

            if (touch.refused == null && hit.SceneObject?.Get<IPointerClickHandler>() is not (null or CityMembrane) && !CheckEnabledUI(hit.SceneObject))
            {
                touch.refused = hit.SceneObject;
            }
        }

        return false;
    }

    /// <summary>Offers a touch to an object. True when nothing behind that may have it any more.</summary>
    private bool CreateGesture(TouchData touch, SceneObject? go)
    {
        if (go == null || touch.done || !CheckEnabledUI(go))
        {
            return false;
        }

        if (go.Get<IDragHandler>() is not null && JoinOrBeginDrag(touch, go))
        {
            return true;
        }

        if (touch.eventData.OnlyDrags)
        {
            return touch.dragHandler != null;
        }

        // Who presses a pin, an animal or a balloon doesn't mean the building behind it, however long that takes.
        var isBeforeCity = touch.buttonHandler != null && (touch.buttonHandler.GetAbove<GuitarPick>() is not null || touch.buttonHandler.Get<Critter>() is not null);
        if (touch.heldHandler == null && !isBeforeCity && go.Get<IHoldHandler>() is not null)
        {
            touch.heldHandler = go;
            InputGate.Call<IHoldHandler>(go, touch.eventData, static (h, e) => h.OnBeginHold(e));
        }

        if (touch.buttonHandler == null && go.Get<IPointerClickHandler>() is { } clicked)
        {
            touch.buttonHandler = go;
            InputGate.Call<IPointerDownHandler>(go, touch.eventData, static (h, e) => h.OnPointerDown(e));
            if (touch.buttonHandler != null && clicked is not IAllowsDragInput)
            {
                DragListAround(touch, go);
                return true;
            }
        }

        return touch.dragHandler != null;
    }

    /// <summary>A second finger on what the first one drags makes a gesture of two, and is nothing else.</summary>
    private bool JoinOrBeginDrag(TouchData touch, SceneObject go)
    {
        touch.dragHandler = go;
        if (FindDragging(go, touch) is not { } first)
        {
            InputGate.Call<IBeginDragHandler>(go, touch.eventData, static (h, e) => h.OnBeginDrag(e));
            return false;
        }

        if (first.otherFinger is null)
        {
            JoinFingers(first, touch);
        }

        return true;
    }

    // Whatever lies in a list scrolls it.
    private void DragListAround(TouchData touch, SceneObject pressed)
    {
        if (touch.dragHandler == null && pressed.GetAbove<ScrollView>() is { } list && CheckEnabledUI(list.SceneObject))
        {
            JoinOrBeginDrag(touch, list.SceneObject);
        }
    }

    private void Drag(TouchData touch)
    {
        if (touch.otherFinger is { } other)
        {
            // One of the two speaks for both.
            if (other.id < touch.id)
            {
                touch.pair!.Follow(touch.eventData.Position, other.eventData.Position);
                TwistPinch(touch.dragHandler, touch.pair);
            }
        }
        else if (InputGate.Call<IDragHandler>(touch.dragHandler, touch.eventData, static (h, e) => h.OnDrag(e)))
        {
            Tell(AnyDrag, touch.eventData);
        }
    }

    /// <summary>A finger whose gesture was cancelled goes on with the drag that awaits it. False when none does.</summary>
    private bool TakeOverDrag(TouchData touch, Vector2 position, bool released)
    {
        var target = touch.pendingDragHandler;
        touch.pendingDragHandler = null;
        if (released || target == null || FindDragging(target, touch) is not null)
        {
            return false;
        }

        touch.dragHandler = target;
        touch.done = false;
        touch.eventData.StartAt(position);
        InputGate.Call<IBeginDragHandler>(target, touch.eventData, static (h, e) => h.OnBeginDrag(e));
        return true;
    }

    private void End(TouchData touch, bool markDone)
    {
        if (touch.done || !touch.released)
        {
            return;
        }

        touch.done = markDone;
        var data = touch.eventData;
        if (markDone && touch.refused is { IsDestroyed: false } refused)
        {
            touch.refused = null;
            Tell(Refused, refused);
        }

        if (touch.TakeButton() is { } button)
        {
            if (InputGate.Call<IPointerClickHandler>(button, data, static (h, e) => h.OnPointerClick(e)))
            {
                Tell(AnyClick, data);
            }

            InputGate.Call<IPointerUpHandler>(button, data, static (h, e) => h.OnPointerUp(e));
        }

        touch.CancelHold();
        if (touch.otherFinger is { } other)
        {
            PartFingers(touch, other);
        }
        else
        {
            InputGate.Call<IEndDragHandler>(touch.dragHandler, data, static (h, e) => h.OnEndDrag(e));
        }

        touch.dragHandler = null;
    }

    // The first finger's drag ends, and so do its hold and its press.
    private void JoinFingers(TouchData first, TouchData second)
    {
        (first.otherFinger, second.otherFinger) = (second, first);
        var (leader, other) = first.id > second.id ? (first, second) : (second, first);
        first.pair = second.pair = new TwoFingerGesture(leader.eventData.Position, other.eventData.Position);
        InputGate.Call<IEndDragHandler>(first.dragHandler, first.eventData, static (h, e) => h.OnEndDrag(e));
        BeginTiltPeek(first.dragHandler, first.pair);
        first.CancelHold();
        first.CancelClick();
    }

    // The finger that stays begins a new drag from where it is.
    private static void PartFingers(TouchData lifted, TouchData staying)
    {
        var pair = staying.pair!;
        lifted.otherFinger = staying.otherFinger = null;
        lifted.pair = staying.pair = null;
        staying.eventData.StartAt(staying.eventData.Position);
        EndTiltPeek(staying.dragHandler, pair);
        InputGate.Call<IBeginDragHandler>(staying.dragHandler, staying.eventData, static (h, e) => h.OnBeginDrag(e));
    }

    private void BeginTiltPeek(SceneObject? target, TwoFingerGesture gesture)
    {
        if (InputGate.Call<ITiltPeekHandler>(target, gesture.pseudoDragData, static (h, e) => h.OnBeginTiltPeek(e)))
        {
            Tell(AnyTiltPeek, gesture.pseudoDragData);
        }
    }

    private void TwistPinch(SceneObject? target, TwoFingerGesture gesture)
    {
        if (InputGate.Call<ITwistPinchHandler>(target, gesture.twistPinchData, static (h, e) => h.OnTwistPinch(e)))
        {
            Tell(AnyTwistPinch, gesture.twistPinchData);
        }

        InputGate.Call<ITiltPeekHandler>(target, gesture.pseudoDragData, static (h, e) => h.OnTiltPeek(e));
    }

    private static void EndTiltPeek(SceneObject? target, TwoFingerGesture gesture) =>
        InputGate.Call<ITiltPeekHandler>(target, gesture.pseudoDragData, static (h, e) => h.OnEndTiltPeek(e));
}
