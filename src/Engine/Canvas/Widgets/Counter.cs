using System.Collections;
using System.Globalization;

namespace Spirefold.Engine;

/// <summary>A number that counts to its new value. Its digits have equal width only meanwhile, so that it doesn't tremble.</summary>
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
        Rest(number);
    }

    // What changed while it was hidden needs no counting.
    protected override void OnEnable() => Rest(value);

    private IEnumerator Count(long from, long to)
    {
        Label?.HasEvenDigits = true;
        for (var time = Clock.UnscaledDelta; time < Seconds; time += Clock.UnscaledDelta)
        {
            var left = 1 - (time / Seconds);
            Write(to - (long)((to - from) * (double)(left * left * left)));
            yield return null;
        }

        Rest(to);
    }

    private void Rest(long number)
    {
        Label?.HasEvenDigits = false;
        Write(number);
    }

    private void Write(long number)
    {
        shown = number;
        if (Label != null)
        {
            Label.Text = string.Format(CultureInfo.CurrentCulture, Format, number);
        }
    }
}
