using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

public sealed partial class QTween
{
    /// <summary>Steps that belong together. Each callback is called once and must be set again for the next run.</summary>
    public abstract class NodeCollectionBase : CollectionNode
    {
        private CollectionNode? lastNode;
        private OnTweenStart? onStart;
        private object? onStartParam;
        private OnTweenInterrupt? onInterrupt;
        private object? onInterruptParam;

        private protected NodeCollectionBase(bool autoStart)
        {
            AutoStart = autoStart;
            Stack = Debug ? GetStackTrace() : null;
        }

        /// <summary>From the first step's start to the last one's end.</summary>
        public bool IsRunning { get; private protected set; }

        private protected CollectionNode? FirstNode { get; set; }

        private protected int UnfinishedNodes { get; set; }

        /// <summary>Steps start as they are added, when it is their turn.</summary>
        private protected bool AutoStart { get; set; }

        /// <summary>Ran to its end, and takes no steps before it is reset.</summary>
        private protected bool HasEnded { get; set; }

        /// <summary>Starts what has been added so far. False when a step couldn't begin; everything has been reset then.</summary>
        public abstract bool Start();

        /// <summary>Stops the steps where they are and forgets them, without a callback. Then it takes new ones.</summary>
        public void Reset()
        {
            var node = FirstNode;
            (FirstNode, lastNode, UnfinishedNodes, IsRunning, HasEnded) = (null, null, 0, false, false);
            while (node is not null)
            {
                var next = node.CollectionNext;
                if (node is NodeCollectionBase child)
                {
                    (child.Collection, child.CollectionNext) = (null, null);
                    child.Reset();
                }
                else if (ReferenceEquals(node.Collection, this))
                {
                    Release((Tween)node);
                }

                node = next;
            }
        }

        public void SetOnEnd(OnTweenEnd? callback, object? param = null) => CallAtEnd(callback, param);

        /// <summary>Called when the first step has begun.</summary>
        public void SetOnStart(OnTweenStart? callback, object? param = null) => (onStart, onStartParam) = (callback, param);

        /// <summary>Called when a step ended early: its target is gone, or its code failed. The end callback stays silent then.</summary>
        public void SetOnInterrupt(OnTweenInterrupt? callback, object? param = null) => (onInterrupt, onInterruptParam) = (callback, param);

        public void MoveTo(SceneObject target, Vector3 to, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
            Add(target, TweenType.Position, to, time, ease, delay, onEnd, onEndParam);

        public void MoveToX(SceneObject target, Vector3 to, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
            Add(target, TweenType.PositionX, to, time, ease, delay, onEnd, onEndParam);

        public void MoveToY(SceneObject target, Vector3 to, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
            Add(target, TweenType.PositionY, to, time, ease, delay, onEnd, onEndParam);

        public void MoveToZ(SceneObject target, Vector3 to, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
            Add(target, TweenType.PositionZ, to, time, ease, delay, onEnd, onEndParam);

        /// <summary>On a canvas the anchored position.</summary>
        public void LocalMoveTo(SceneObject target, Vector3 to, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
            Add(target, OnCanvas(target, TweenType.AnchoredPosition, TweenType.LocalPosition), to, time, ease, delay, onEnd, onEndParam);

        public void LocalMoveToX(SceneObject target, Vector3 to, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
            Add(target, OnCanvas(target, TweenType.AnchoredPositionX, TweenType.LocalPositionX), to, time, ease, delay, onEnd, onEndParam);

        public void LocalMoveToY(SceneObject target, Vector3 to, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
            Add(target, OnCanvas(target, TweenType.AnchoredPositionY, TweenType.LocalPositionY), to, time, ease, delay, onEnd, onEndParam);

        /// <summary>Through all points of the path, of which there are two at least.</summary>
        public void PathTo(SceneObject target, Vector3[] path, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
            Add(target, TweenType.Path, path, time, ease, delay, onEnd, onEndParam);

        public void PathToX(SceneObject target, Vector3[] path, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
            Add(target, TweenType.PathX, path, time, ease, delay, onEnd, onEndParam);

        public void PathToZ(SceneObject target, Vector3[] path, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
            Add(target, TweenType.PathZ, path, time, ease, delay, onEnd, onEndParam);

        public void LocalPathTo(SceneObject target, Vector3[] path, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
            Add(target, TweenType.PathLocal, path, time, ease, delay, onEnd, onEndParam);

        public void ScaleTo(SceneObject target, Vector3 to, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
            Add(target, TweenType.Scale, to, time, ease, delay, onEnd, onEndParam);

        /// <summary>To angles in degrees, the shorter way round.</summary>
        public void RotateTo(SceneObject target, Vector3 to, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
            Add(target, TweenType.Rotate, to, time, ease, delay, onEnd, onEndParam);

        public void LocalRotateTo(SceneObject target, Vector3 to, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
            Add(target, TweenType.LocalRotate, to, time, ease, delay, onEnd, onEndParam);

        public void ColorTo(Image image, Color to, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
            Add(image.SceneObject, TweenType.ImageColor, to, time, ease, delay, onEnd, onEndParam);

        public void ColorTo(Label label, Color to, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
            Add(label.SceneObject, TweenType.TextColor, to, time, ease, delay, onEnd, onEndParam);

        public void AlphaTo(CanvasGroup group, float to, float time, Ease ease, float delay = 0, OnTweenEnd? onEnd = null, object? onEndParam = null) =>
            Add(group.SceneObject, TweenType.Alpha, to, time, ease, delay, onEnd, onEndParam);

        /// <summary>Anything else: <paramref name="init"/> gives what it comes from, <paramref name="update"/> applies each moment.</summary>
        public void Custom(
            SceneObject target,
            TweenValue to,
            float time,
            TweenInit init,
            TweenUpdate update,
            Ease ease,
            float delay = 0,
            OnTweenEnd? onEnd = null,
            object? onEndParam = null)
        {
            var record = AddTweenInternal(target, TweenType.None, to, time, ease, delay, onEnd, onEndParam);
            (record.Init, record.Update) = (init, update);
            Append(record);
        }

        /// <summary>Nothing happens for that long; not even the callback where no component drives the tweens.</summary>
        public void WaitFor(float time, OnTweenEnd? onEnd = null, object? onEndParam = null)
        {
            if (Instance is { } instance)
            {
                Add(instance.SceneObject, TweenType.None, 0, time, DEFAULT_EASE, 0, onEnd, onEndParam);
            }
        }

        public Group AddGroup()
        {
            var group = new Group(false);
            Append(group);
            return group;
        }

        public Sequence AddSequence()
        {
            var sequence = new Sequence(false);
            Append(sequence);
            return sequence;
        }

        /// <summary>A step has come to its end.</summary>
        internal abstract void ProcessFinishedCollectionNode(CollectionNode node);

        /// <summary>A step ended early: tells this one and all around it, from the inside out, and resets everything.</summary>
        internal void ProcessOnInterrupt()
        {
            var (callback, param) = (onInterrupt, onInterruptParam);
            (onInterrupt, onInterruptParam) = (null, null);
            try
            {
                callback?.Invoke(param);
            }
            catch (Exception exception)
            {
                HandleException(exception, this);
            }

            if (Collection is { } parent)
            {
                parent.ProcessOnInterrupt();
            }
            else
            {
                Reset();
            }
        }

        /// <summary>The new last step is linked; it may be its turn already.</summary>
        private protected abstract void FinishNodeAddition(CollectionNode node);

        /// <summary>Lets a step begin. When it can't, everything ends here: whoever waits for the end hears of it.</summary>
        private protected bool ActivateCollectionNode(CollectionNode node)
        {
            var hasBegun = node is Tween record ? ActivateTween(record) : ((NodeCollectionBase)node).Start();
            hasBegun = hasBegun && FireOnStart();
            if (!hasBegun && IsRunning)
            {
                ProcessOnInterrupt();
            }

            return hasBegun;
        }

        private protected void End()
        {
            FireOnEnd();
            Collection?.ProcessFinishedCollectionNode(this);
        }

        private bool FireOnStart()
        {
            var (callback, param) = (onStart, onStartParam);
            (onStart, onStartParam) = (null, null);
            try
            {
                callback?.Invoke(param);
                return true;
            }
            catch (Exception exception)
            {
                HandleException(exception, this);
                return false;
            }
        }

        private void Add(SceneObject target, TweenType type, TweenValue to, float time, Ease ease, float delay, OnTweenEnd? onEnd, object? onEndParam) =>
            Append(AddTweenInternal(target, type, to, time, ease, delay, onEnd, onEndParam));

        private void Append(CollectionNode node)
        {
            if (HasEnded)
            {
                Warn("A sequence that ran to its end takes no steps before it is reset.");
                if (node is Tween record)
                {
                    Recycle(record);
                }

                return;
            }

            node.Collection = this;
            if (lastNode is null)
            {
                FirstNode = node;
            }
            else
            {
                lastNode.CollectionNext = node;
            }

            lastNode = node;
            UnfinishedNodes++;
            FinishNodeAddition(node);
        }
    }
}
