using System.Diagnostics;
using Spirefold.Engine;

namespace Spirefold;

public sealed partial class QTween
{
    public delegate float EaseFunction(float start, float end, float ratio);

    /// <summary>Notes at the start what the tween comes from.</summary>
    public delegate TweenValue TweenInit(SceneObject target, TweenValue to);

    /// <summary>Applies one moment of the tween.</summary>
    public delegate void TweenUpdate(SceneObject target, TweenValue from, TweenValue to, EaseFunction ease, float ratio);

    public delegate void OnTweenStart(object? param);

    public delegate void OnTweenEnd(object? param);

    public delegate void OnTweenInterrupt(object? param);

    /// <summary>What a <see cref="SimpleList"/> links. A node is in one list at most.</summary>
    public abstract class SimpleNode
    {
        private protected SimpleNode()
        {
        }

        internal SimpleNode? Next { get; set; }

        internal SimpleNode? Last { get; set; }

        /// <summary>The list that holds it, or -1.</summary>
        internal int ListId { get; set; } = SimpleList.None;
    }

    /// <summary>Something that can be a step of a sequence or group: a tween, or another of these.</summary>
    public abstract class CollectionNode : SimpleNode
    {
        private OnTweenEnd? onEnd;
        private object? onEndParam;

        private protected CollectionNode()
        {
        }

        internal CollectionNode? CollectionNext { get; set; }

        internal NodeCollectionBase? Collection { get; set; }

        /// <summary>Where it was made; only with <see cref="Debug"/>.</summary>
        internal StackTrace? Stack { get; set; }

        internal void CallAtEnd(OnTweenEnd? callback, object? param) => (onEnd, onEndParam) = (callback, param);

        /// <summary>Calls back, once at most; false when the callback failed.</summary>
        internal bool FireOnEnd()
        {
            var (callback, param) = (onEnd, onEndParam);
            (onEnd, onEndParam) = (null, null);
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
    }

    /// <summary>One value on its way. Records come from the pool and go back to it.</summary>
    internal sealed class Tween : CollectionNode
    {
        internal SceneObject? Target { get; set; }

        internal TweenValue From { get; set; }

        internal TweenValue To { get; set; }

        internal EaseFunction Ease { get; set; } = null!;

        internal TweenInit Init { get; set; } = null!;

        internal TweenUpdate Update { get; set; } = null!;

        internal double Start { get; set; }

        internal double End { get; set; }

        internal float Delay { get; set; }

        /// <summary>Goes back to the pool when the next frame comes by.</summary>
        internal bool Remove { get; set; }

        internal void MarkToRemove()
        {
            Remove = true;
            Collection = null;
            CallAtEnd(null, null);
        }

        /// <summary>Forgets everything, so that an idle record keeps nothing alive.</summary>
        internal void Clean()
        {
            (Target, Init, Update, From, To, Collection, CollectionNext, Stack, Remove) = (null, null!, null!, default, default, null, null, null, false);
            CallAtEnd(null, null);
        }
    }
}
