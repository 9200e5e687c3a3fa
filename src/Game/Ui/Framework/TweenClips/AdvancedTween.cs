using System.Numerics;
using Spirefold;
using Spirefold.Engine;

namespace AdvancedTweenToolkit;

/// <summary>One movement of a clip, as it is authored: what moves, where to, when and how.</summary>
public sealed class AdvancedTween
{
    public enum Type
    {
        None,
        Move,
        Rotate,
        Scale,
        Color,
        Fade,
        Fill,
        Material,

        /// <summary>Moves nothing, and takes its time.</summary>
        Timer,
        LayoutElement,
    }

    public enum LoopAttribute
    {
        Restart,

        /// <summary>There and back again.</summary>
        Yoyo,

        /// <summary>Each run goes on from where the last one ended.</summary>
        Incremental,
    }

    public enum ValueTransition
    {
        To,

        /// <summary>Begins at the value, as soon as the clip plays, and comes back from there.</summary>
        From,
    }

    public enum TargetType
    {
        Image,
        Text,
        CanvasGroup,
        Renderer,
        Transform,
        None,
        SpriteRenderer,
        LayoutElement,
    }

    public enum ValueType
    {
        Color,
        Vector3,
        Vector4,
        Float,

        /// <summary>To where another object is.</summary>
        Transform,
        None,
    }

    public enum PropertyType
    {
        None,
        MinWidth,
        MinHeight,
        PreferredWidth,
        PreferredHeight,
        FlexibleWidth,
        FlexibleHeight,
    }

    public enum PlayType
    {
        WithPreviousTween,
        AfterPreviousTween,
    }

    // Of these the lists for the tween's type count. An empty one stands for the clip's own object.
    public List<Transform> TransformTargets { get; init; } = [];

    public List<Image> ImageTargets { get; init; } = [];

    public List<Label> TextTargets { get; init; } = [];

    public List<CanvasGroup> CanvasGroupTargets { get; init; } = [];

    public List<Renderer> RendererTargets { get; init; } = [];

    public List<SpriteRenderer> SpriteRendererTargets { get; init; } = [];

    public List<LayoutSize> LayoutElementTargets { get; init; } = [];

    /// <summary>With or without the underscore that it begins with.</summary>
    public string MaterialPropertyName { get; set; } = "";

    public Type TweenType { get; set; }

    // These count where the tween's type leaves a choice.
    public TargetType TargetComponentType { get; set; } = TargetType.None;

    public ValueType TargetValueType { get; set; } = ValueType.None;

    public PropertyType TargetPropertyType { get; set; }

    public PlayType PlayBehavior { get; set; }

    /// <summary>In seconds, like all times here.</summary>
    public float Delay { get; set; }

    public float Duration { get; set; } = 1;

    /// <summary>Each play begins with the values that the targets had at the first.</summary>
    public bool ReturnToStart { get; set; }

    public QTween.Ease Ease { get; set; }

    public bool UseEaseCurve { get; set; }

    /// <summary>From 0 at the beginning to 1 at the end, and beyond if it likes.</summary>
    public Curve EaseCurve { get; set; } = Curve.Line(0, 0, 1, 1);

    /// <summary>Runs after the first; below 0 the tween takes no part.</summary>
    public int Loops { get; set; }

    public float LoopDelay { get; set; }

    public LoopAttribute LoopType { get; set; }

    public ValueTransition TransitionDirection { get; set; }

    /// <summary>The value is added to the one that the target has. Colours and places of other objects are never relative.</summary>
    public bool Relative { get; set; }

    /// <summary>Each run ends somewhere else, as far from the value as the offset allows.</summary>
    public bool Randomize { get; set; }

    /// <summary>All components are off by the same.</summary>
    public bool UniformRandomize { get; set; }

    public Transform? TransformValue { get; set; }

    public Vector3 VectorValue { get; set; }

    public Vector3 VectorOffsetValue { get; set; }

    public Vector4 Vector4Value { get; set; }

    public Vector4 Vector4OffsetValue { get; set; }

    public Color ColorValue { get; set; } = Color.White;

    public Color ColorOffsetValue { get; set; } = Color.White;

    public float FloatValue { get; set; }

    public float FloatOffsetValue { get; set; }

    /// <summary>When the first value is shown, for each target.</summary>
    public AuthoredEvent OnPlay { get; init; } = new();

    /// <summary>Raised in each run.</summary>
    public List<AdvancedTweenEvent> TimeEvents { get; init; } = [];

    public float GetTotalDuration() => Delay + (Duration * (Loops + 1)) + (LoopDelay * Loops);
}
