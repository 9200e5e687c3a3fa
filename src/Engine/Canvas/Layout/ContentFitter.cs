namespace Spirefold.Engine;

public enum Fit
{
    /// <summary>The rectangle keeps its own size.</summary>
    None,
    Min,
    Preferred,
}

/// <summary>Gives the rectangle the size that its contents ask for.</summary>
[NeedsRect]
public sealed class ContentFitter : Component
{
    [Authored]
    public Fit Width
    {
        get;
        set
        {
            field = value;
            Note();
        }
    }

    [Authored]
    public Fit Height
    {
        get;
        set
        {
            field = value;
            Note();
        }
    }

    /// <summary>The length to take on that axis, or null to leave it.</summary>
    internal float? Fit(Axis axis)
    {
        var fit = axis == Axis.Horizontal ? Width : Height;
        if (fit == Engine.Fit.None)
        {
            return null;
        }

        var length = CanvasLayout.Measure((CanvasRect)Transform, axis);
        return fit == Engine.Fit.Min ? length.Min : length.Preferred;
    }

    protected override void OnEnable() => SetOwner(this);

    protected override void OnDisable() => SetOwner(null);

    private void SetOwner(ContentFitter? fitter)
    {
        if (Transform is CanvasRect rect)
        {
            rect.Fitter = fitter;
            CanvasLayout.Note(rect);
        }
    }

    private void Note()
    {
        if (IsActiveAndEnabled)
        {
            CanvasLayout.Note((CanvasRect)Transform);
        }
    }
}
