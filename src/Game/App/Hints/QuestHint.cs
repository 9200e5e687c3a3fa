using System.Collections;
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Moves a pointer along waypoints on the board and the screen, one after the other, for as long as it lives.</summary>
public sealed class QuestHint : Component
{
    private Leg start;
    private Leg stop;
    private bool hasBegun;

    /// <summary>What moves; by default the hint itself.</summary>
    [Authored] public SceneObject? Cursor { get; set; }

    [Authored] public QuestHintAction[] Actions { get; set; } = [];

    private SceneObject Pointer => Cursor == null ? SceneObject : Cursor;

    /// <summary>A hint without a cursor of its own must go on looking for its way, so it only shrinks.</summary>
    private bool IsShown
    {
        set
        {
            if (Cursor == null)
            {
                Transform.LocalScale = value ? Vector3.One : Vector3.Zero;
            }
            else
            {
                Cursor.Active = value;
            }
        }
    }

    public void Run()
    {
        if (!hasBegun)
        {
            hasBegun = true;
            StartRoutine(Loop());
        }
    }

    /// <summary>Gives a lesson's own name to waypoints that were authored with a placeholder.</summary>
    public void PatchActions(string varName, string newValue)
    {
        foreach (var action in Actions)
        {
            action.SpecialCoord = action.SpecialCoord == varName ? newValue : action.SpecialCoord;
            action.UISceneObjectName = action.UISceneObjectName == varName ? newValue : action.UISceneObjectName;
        }
    }

    public void PatchActions(string varName, float x, float z)
    {
        foreach (var action in Actions.Where(a => a.SpecialCoord == varName))
        {
            (action.SpecialCoord, action.X, action.Z) = (null, x, z);
        }
    }

    /// <summary>Follows something that moves over the board.</summary>
    public void PatchActions(string varName, Transform target)
    {
        foreach (var action in Actions.Where(a => a.SpecialCoord == varName))
        {
            action.TargetTransform = target;
        }
    }

    /// <summary>Measures every waypoint anew: the player may have moved the board.</summary>
    public void Recalculate() => (start, stop) = (default, default);

    protected override void OnEnable()
    {
        if (hasBegun)
        {
            StartRoutine(Loop());
        }
    }

    protected override void OnDisable() => StopAllRoutines();

    private IEnumerator Loop()
    {
        var animator = Pointer.GetBelow<Animator>();
        animator?.Advance(0);
        QuestHintAction? last = null;
        stop = default;
        for (var i = 0; ; i++)
        {
            while (Actions.Length == 0)
            {
                yield return null;
            }

            var action = Actions[i % Actions.Length];
            (start, stop) = (stop, default);
            if (!string.IsNullOrEmpty(action.Trigger))
            {
                animator?.SetTrigger(action.Trigger);
            }

            var elapsed = 0f;
            do
            {
                var share = action.TweenSeconds > 0 ? action.Curve.Evaluate(elapsed / action.TweenSeconds) : 1;
                if (Place(last ?? action, action, share))
                {
                    elapsed += Clock.Delta;
                }

                yield return null;
            }
            while (elapsed < action.TweenSeconds);

            last = action;
        }
    }

    /// <summary>False, and the pointer hidden, as long as an end of the way can't be found or another screen lies over it.</summary>
    private bool Place(QuestHintAction from, QuestHintAction to, float share)
    {
        var (first, second) = (start.Measure(from), stop.Measure(to));
        var isShown = first is not null && second is not null && !FTUEController.ArePointersHidden;
        IsShown = isShown;
        if (!isShown || first is not { } a || second is not { } b || UIContext.Instance.UICamera is not { } camera)
        {
            return false;
        }

        Pointer.Transform.Position = camera.ScreenToWorld(a + ((b - a) * share));
        return true;
    }

    /// <summary>One end of the way, with what need not be looked for again.</summary>
    private struct Leg
    {
        private Vector3? boardPosition;
        private Vector3? interfacePosition;
        private SceneObject? target;

        public Vector3? Measure(QuestHintAction action) =>
            string.IsNullOrEmpty(action.UISceneObjectName) ? MeasureBoard(action) : MeasureInterface(action, action.UISceneObjectName);

        private Vector3? MeasureBoard(QuestHintAction action)
        {
            var position = boardPosition ?? new Vector3(action.X + 0.5f, action.Y, action.Z + 0.5f);
            if (action.TargetTransform is { IsDestroyed: false } moving)
            {
                position += moving.Position;
            }
            else if (boardPosition is null)
            {
                var named = ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoNamedCoordinate>(action.SpecialCoord ?? "")?.TileCoordinate;
                boardPosition = position = Follow(position + new Vector3(named?.X ?? 0, 0, named?.Z ?? 0));
            }

            return UIContext.Instance.CityCamera?.WorldToScreen(position);
        }

        /// <summary>A building that the player has picked up there takes the hint along.</summary>
        private static Vector3 Follow(Vector3 place)
        {
            var tile = place.ToTileCoordinates();
            return MergeHandleViewModel.activeHandle is { } handle && handle.Home == tile.index
                ? place + new Vector3(handle.TargetCoord.x - tile.x, 0, handle.TargetCoord.y - tile.y)
                : place;
        }

        private Vector3? MeasureInterface(QuestHintAction action, string name)
        {
            if (interfacePosition is null)
            {
                target = target != null ? target : GameHelper.FindObjectByName(name);
                if (target == null)
                {
                    return null;
                }
            }

            var position = interfacePosition ?? (target!.Transform.Position + new Vector3(0, action.Y, 0));
            interfacePosition = action.CacheTargetPosition ? position : null;
            return UIContext.Instance.UICamera?.WorldToScreen(position);
        }
    }
}
