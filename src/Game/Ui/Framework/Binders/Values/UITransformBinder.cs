using System.ComponentModel;
using System.Globalization;
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Sets single numbers of the object's position, rotation and scale.</summary>
public sealed class UITransformBinder : UIBinderBase
{
    [Authored] public TransformComponentBind[] Binds { get; set; } = [];

    protected override bool Reads(string member) => Array.Exists(Binds, b => b.BindProperty == member);

    protected override void OnBind() => Array.ForEach(Binds, BindComponent);

    protected override void HandlePropertyChanged(object? sender, PropertyChangedEventArgs e)
    {
        foreach (var bind in Binds)
        {
            if (bind.BindProperty == e.PropertyName)
            {
                BindComponent(bind);
            }
        }
    }

    private void BindComponent(TransformComponentBind bind)
    {
        var value = Invoke(HostViewModel, bind.BindProperty);
        var number = bind.Multiplier * (value is float[] numbers ? numbers[Math.Min(bind.BindIndex, numbers.Length - 1)] : Convert.ToSingle(value, CultureInfo.InvariantCulture));
        switch (bind.Type)
        {
            case TransformComponent.Scale:
                Transform.LocalScale = With(Transform.LocalScale, bind.Component, number);
                break;
            case TransformComponent.Rotation:
                Transform.LocalEulerAngles = With(Transform.LocalEulerAngles, bind.Component, number);
                break;
            default:
                SetPosition(bind.Component, number);
                break;
        }
    }

    // On a canvas there is no depth to set.
    private void SetPosition(VectorComponent component, float number)
    {
        if (Transform is not CanvasRect rect)
        {
            Transform.LocalPosition = With(Transform.LocalPosition, component, number);
        }
        else if (component != VectorComponent.Z)
        {
            var place = With(new Vector3(rect.AnchoredPosition, 0), component, number);
            rect.AnchoredPosition = new Vector2(place.X, place.Y);
        }
    }

    private static Vector3 With(Vector3 vector, VectorComponent component, float number)
    {
        vector[(int)component] = number;
        return vector;
    }
}
