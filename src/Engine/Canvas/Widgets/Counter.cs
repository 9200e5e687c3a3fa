using System.Collections;
using System.Globalization;

namespace Spirefold.Engine;

/// <summary>A number that counts to its new value. Its digits have equal width, so that it never pushes at what stands beside it.</summary>
public sealed class Counter : Component
{
    private const float Seconds = 0.5f;

    [Authored] private long value;
    private long shown;
    private Routine? counting;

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
                this.value = value;
                counting?.Stop();
                counting = StartRoutine(Count(shown, value));
            }
        }
    }

    /// <summary>Sets the value without counting.</summary>
    public void Show(long number)
    {
        counting?.Stop();
        value = number;
        Write(number);
    }

    // What changed while it was hidden needs no counting.
    protected override void OnEnable() => Write(value);

    private IEnumerator Count(long from, long to)
    {
        for (var time = Clock.UnscaledDelta; time < Seconds; time += Clock.UnscaledDelta)
        {
            var left = 1 - (time / Seconds);
            Write(to - (long)((to - from) * (double)(left * left * left)));
            yield return null;
        }

        Write(to);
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
