using System.Globalization;

namespace Spirefold.Engine;

/// <summary>A number that counts to its new value. Its digits have equal width, so that it never pushes at what stands beside it.</summary>
public sealed class Counter : Component
{
    private const float Seconds = 0.5f;

    [Authored] private long value;
    private long shown;
    private long from;
    private float time = Seconds;

    [Authored]
    public Label? Label { get; set; }

    /// <summary>With a place for the number, as {0:N0}.</summary>
    [Authored]
    public string Format { get; set; } = "{0:N0}";

    public long Value
    {
        get => value;
        set
        {
            if (this.value != value)
            {
                (this.value, from, time) = (value, shown, 0);
            }
        }
    }

    /// <summary>Sets the value without counting.</summary>
    public void Show(long number)
    {
        (value, time) = (number, Seconds);
        Write(number);
    }

    // What changed while it was hidden needs no counting.
    protected override void OnEnable() => Show(value);

    protected override void OnUpdate()
    {
        if (time < Seconds)
        {
            time += Clock.UnscaledDelta;
            var left = Math.Max(1 - (time / Seconds), 0);
            var number = value - (long)((value - from) * (double)(left * left * left));
            if (number != shown)
            {
                Write(number);
            }
        }
    }

    private void Write(long number)
    {
        shown = number;
        if (Label != null)
        {
            Label.HasEvenDigits = true;
            Label.Text = string.Format(CultureInfo.CurrentCulture, Format, number);
        }
    }
}
