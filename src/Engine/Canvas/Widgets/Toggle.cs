using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Is on or off, and changes with each click.</summary>
public sealed class Toggle : Component, IPointerClickHandler
{
    [Authored]
    private bool isOn;

    /// <summary>Told whenever it changes, by the player or by code.</summary>
    [Authored]
    public AuthoredEvent<bool> Changed { get; } = new();

    [Authored]
    public bool IsUsable { get; set; } = true;

    /// <summary>Takes one of the two colours.</summary>
    [Authored]
    public Graphic? Track { get; set; }

    [Authored]
    public Color OnColor { get; set; } = Color.White;

    [Authored]
    public Color OffColor { get; set; } = Color.White;

    /// <summary>Moves from the left end to the right.</summary>
    [Authored]
    public CanvasRect? Knob { get; set; }

    /// <summary>Shown while it is on.</summary>
    [Authored]
    public SceneObject? Mark { get; set; }

    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn != value)
            {
                isOn = value;
                Refresh();
                Changed.Raise(value);
            }
        }
    }

    public void OnPointerClick(PointerEvent data)
    {
        if (IsUsable)
        {
            IsOn = !IsOn;
        }
    }

    protected override void OnEnable() => Refresh();

    /// <summary>Brings the look in line, after its parts were exchanged.</summary>
    public void Refresh()
    {
        if (Track != null)
        {
            Track.Color = isOn ? OnColor : OffColor;
        }

        if (Knob != null)
        {
            var inset = MathF.Abs(Knob.AnchoredPosition.X);
            Knob.AnchorMin = Knob.AnchorMax = Knob.Pivot = new Vector2(isOn ? 1 : 0, 0.5f);
            Knob.AnchoredPosition = new Vector2(isOn ? -inset : inset, Knob.AnchoredPosition.Y);
        }

        if (Mark != null)
        {
            Mark.Active = isOn;
        }
    }
}
