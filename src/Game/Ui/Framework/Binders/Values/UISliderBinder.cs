using System.Globalization;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// How full a bar is: a fraction, or a value of a total. It may move there in time, and may be spread over the bar by a table of marks.
/// </summary>
public sealed class UISliderBinder : UIBinderBase
{
    private static readonly PerHost<EventHandler<UISliderBinderEventArgs>?> slideComplete = new(static () => null);

    private QTween.Sequence? tweenSequence;
    private float targetValue = -1;
    private bool hasBound;

    public enum EaseDirection
    {
        /// <summary>Only what grows moves; what shrinks jumps.</summary>
        Positive,
        Negative,
        Both,
    }

    /// <summary>A bar has arrived at its new value.</summary>
    public static event EventHandler<UISliderBinderEventArgs>? OnSlideComplete
    {
        add => slideComplete.Value += value;
        remove => slideComplete.Value -= value;
    }

    /// <summary>By default the slider on the same object.</summary>
    [Authored] public Slider? Target { get; set; }

    /// <summary>The fraction. It goes before value and total.</summary>
    [Authored]
    [BindableProperty]
    public string BindProperty { get; set; } = "";

    [Authored]
    [BindableProperty]
    public string ValueProperty { get; set; } = "";

    [Authored] public int ValueIndex { get; set; } = -1;

    [Authored]
    [BindableProperty]
    public string TotalProperty { get; set; } = "";

    [Authored] public int TotalIndex { get; set; } = -1;

    [Authored] public bool Ease { get; set; }

    [Authored] public bool IgnoreEaseOnFirstBind { get; set; }

    [Authored] public QTween.Ease EaseType { get; set; } = QTween.Ease.Linear;

    [Authored] public EaseDirection Direction { get; set; } = EaseDirection.Both;

    [Authored] public float Duration { get; set; } = 1;

    /// <summary>Fractions, ascending, that are shown as those of <see cref="ScaleToValues"/>; what lies between is interpolated.</summary>
    [Authored] public float[] PreScaleValues { get; set; } = [];

    [Authored] public float[] ScaleToValues { get; set; } = [];

    protected override bool Reads(string member) => member == BindProperty || member == ValueProperty || member == TotalProperty;

    protected override void OnBind()
    {
        Target ??= SceneObject.Get<Slider>();
        var fraction = ScaleTargetValue(GetFraction());
        if (Target != null && MathF.Abs(fraction - targetValue) > float.Epsilon)
        {
            var moves = Ease && IsEased(fraction - targetValue) && (hasBound || !IgnoreEaseOnFirstBind);
            targetValue = fraction;
            if (moves)
            {
                new TweenHelper(Target.SceneObject).TweenFloat(ref tweenSequence, fraction, Target.Value, Duration, EaseType, SetValue, Complete);
            }
            else
            {
                tweenSequence?.Reset();
                SetValue(fraction);
                Complete();
            }
        }

        hasBound = true;
    }

    private void SetValue(float value)
    {
        if (Target != null)
        {
            Target.Value = value;
        }
    }

    private void Complete() => slideComplete.Value?.Invoke(this, new UISliderBinderEventArgs(BindProperty, targetValue));

    private bool IsEased(float change) => Direction == EaseDirection.Both || (Direction == EaseDirection.Positive ? change > 0 : change < 0);

    private float GetFraction()
    {
        if (BindProperty.Length > 0)
        {
            return Convert.ToSingle(Invoke(HostViewModel, BindProperty), CultureInfo.InvariantCulture);
        }

        return ValueProperty.Length > 0 && TotalProperty.Length > 0 ? (float)(Read(ValueProperty, ValueIndex) / Read(TotalProperty, TotalIndex)) : 0;
    }

    private double Read(string member, int index) => Convert.ToDouble(GetPropertyValue<object>(member, index), CultureInfo.InvariantCulture);

    private float ScaleTargetValue(float value)
    {
        var next = Array.FindIndex(PreScaleValues, mark => mark >= value);
        if (next < 0)
        {
            return value;
        }

        var (from, shownFrom) = next == 0 ? (0, 0) : (PreScaleValues[next - 1], ScaleToValues[next - 1]);
        return shownFrom + ((value - from) / (PreScaleValues[next] - from) * (ScaleToValues[next] - shownFrom));
    }
}
