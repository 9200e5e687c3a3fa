using System.Text;

namespace Quarn.Core.CustomCoroutines;

/// <summary>The chain of routines that wait for each other, the deepest first, as it stood when one of them finished.</summary>
public class CoroutineStack
{
    private readonly CustomCoroutine coroutine;

    public CoroutineStack(CustomCoroutine coroutine)
    {
        this.coroutine = coroutine;
        var deepest = coroutine;
        while (deepest.Child is { } child)
        {
            deepest = child;
        }

        for (var frame = deepest; frame is not null; frame = frame.Parent)
        {
            Frames.Add(frame);
        }
    }

    public List<CustomCoroutine> Frames { get; } = [];

    /// <summary>A line for each frame; two stars mark the one that finished.</summary>
    public override string ToString()
    {
        var text = new StringBuilder("Coroutine stack trace:\n");
        foreach (var frame in Frames)
        {
            text.Append(frame == coroutine ? " **" : "").Append('\t').Append(frame).Append('\n');
        }

        return text.ToString();
    }
}
