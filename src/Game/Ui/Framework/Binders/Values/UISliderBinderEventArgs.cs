namespace Spirefold;

public sealed class UISliderBinderEventArgs(string bindProperty, float targetValue) : EventArgs
{
    public string BindProperty { get; } = bindProperty;

    public float TargetValue { get; } = targetValue;
}
