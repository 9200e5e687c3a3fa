using System.Collections;
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Keeps the camera near something that moves through the city, limits input to it, and may point at it, until that is undone.</summary>
public abstract class FocusOnMover : ProtoActionController
{
    /// <summary>In tiles. The camera stays where it is until its target has gone so far.</summary>
    private const float Leash = 2;

    /// <summary>Who was about to touch something else when this began still can.</summary>
    private const float SecondsToAct = 0.8f;

    private const string Placeholder = "NamedCoord1";

    private SceneObject? gesture;

    protected static GameboardCameraSystem Camera => GameboardCameraSystem.Instance;

    protected float Seconds => GetFloat(1);

    protected abstract int GestureArgument { get; }

    public override void Enter()
    {
        IsComplete = true;
        var follow = GameComponent.Instance.StartRoutine(Follow());
        Controller.RegisterUndo(GetType(), done =>
        {
            LetGo();
            Controller.enabledUI = null;
            follow.Stop();
            gesture?.Destroy();
            done?.Invoke();
        });
    }

    /// <summary>Null when it isn't there.</summary>
    protected abstract Component? FindTarget();

    /// <summary>Whether it is worth waiting for.</summary>
    protected abstract bool WillCome { get; }

    /// <summary>What else than the target itself may be touched.</summary>
    protected virtual IEnumerable<Transform> FindTouchable() => [];

    protected virtual void OnFound() { }

    protected virtual void OnLook() { }

    protected virtual void LetGo() { }

    private IEnumerator Follow()
    {
        while (FindTarget() is null && WillCome)
        {
            yield return null;
        }

        if (FindTarget() is not { } target)
        {
            yield break;
        }

        OnFound();
        Transform[] touchable = [.. FindTouchable(), target.Transform];
        gesture = Hints.SpawnGesture(GetString(GestureArgument), hint => hint.PatchActions(Placeholder, target.Transform));
        Vector2? last = null;
        var begin = Clock.Game;
        while (target != null)
        {
            // A screen that comes over the city wants an answer first.
            var isLimited = !ToDoList.Busy && (Controller.enabledUI is not null || (Clock.Game > begin + SecondsToAct && Input.Touches.Length == 0));
            Controller.enabledUI = isLimited ? touchable : null;

            var place = new Vector2((int)target.Transform.Position.X, (int)target.Transform.Position.Z);
            if (isLimited && (last is not { } before || Vector2.Distance(before, place) > Leash || IsAwayFrom(place)))
            {
                last = place;
                gesture?.Active = false;
                Camera.LookAtMe(place, Seconds, ShowGesture);
                OnLook();
            }

            yield return null;
        }

        // What is gone can't be touched: the player must not wait for it.
        Controller.enabledUI = null;
        gesture?.Destroy();
    }

    /// <summary>Something else has drawn the camera away. The player can't bring it back: nothing but the target takes input.</summary>
    private static bool IsAwayFrom(Vector2 place) => !Camera.IsGliding && Vector2.Distance(Camera.FocusPoint.Value, place) > Leash;

    private void ShowGesture()
    {
        if (gesture is { IsDestroyed: false })
        {
            gesture.Active = true;
        }
    }
}
