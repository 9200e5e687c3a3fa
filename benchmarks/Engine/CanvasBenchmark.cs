/*
 * Measures the cost of a user interface of 20 rows with five cells in a row. Still frames, new
 * layouts and hit tests run in a headless host, drawn and empty frames in a window. The setup that
 * belongs to a benchmark chooses the host, and the frame benchmarks cast the shared field back to
 * that type, so a new benchmark has to be named in the matching setup.
 */
using BenchmarkDotNet.Attributes;
using Spirefold.Engine;

namespace Spirefold.Benchmarks;

/// <summary>A screen of 100 panels: 600 graphics, 200 of them texts. Drawing it is measured apart, since that needs a window.</summary>
[MemoryDiagnoser]
public class CanvasBenchmark
{
    private readonly List<Label> texts = [];
    private readonly List<PointerHit> hits = [];
    private Host host = null!;
    private int count;

    [GlobalSetup(Targets = [nameof(StillFrame), nameof(Relayout), nameof(Touch)])]
    public void SetUp()
    {
        host = new HeadlessHost();
        Build();
        // One step up front keeps the cost of the first frame out of the results.
        StillFrame();
    }

    [GlobalSetup(Target = nameof(DrawnFrame))]
    public void OpenWindow()
    {
        OpenEmptyWindow();
        Build();
        DrawnFrame();
        // The leading slashes mark the line as a remark in BenchmarkDotNet's output.
        Console.WriteLine($"// {DrawStatistics.Calls} draw calls, {DrawStatistics.Triangles} triangles");
    }

    [GlobalSetup(Target = nameof(EmptyFrame))]
    public void OpenEmptyWindow()
    {
        host = new WindowHost("Canvas", 400, 400);
        (Screen.TargetFrameRate, Screen.VerticalSync) = (0, false);
    }

    [GlobalCleanup]
    public void Cleanup() => host.Dispose();

    [Benchmark]
    public void StillFrame() => ((HeadlessHost)host).Step();

    /// <summary>Every text is shaped anew, and with it every rectangle.</summary>
    [Benchmark]
    public void Relayout()
    {
        count++;
        foreach (var text in texts)
        {
            // Alternates between 31 and 30, so the size differs from that of the call before and
            // the old layout no longer fits.
            text.FontSize = 30 + (count % 2);
        }

        Canvas.SettleLayout();
    }

    [Benchmark]
    public int Touch()
    {
        EventSystem.HitTest(new System.Numerics.Vector2(640, 360), hits);
        return hits.Count;
    }

    [Benchmark]
    public void DrawnFrame() => ((WindowHost)host).Run(1);

    [Benchmark]
    public void EmptyFrame() => ((WindowHost)host).Run(1);

    private void Build()
    {
        var list = Canvas.Create().Rect.Column(4).Sized(2400, 1400);
        for (var i = 0; i < 20; i++)
        {
            var row = list.Row(4);
            for (var j = 0; j < 5; j++)
            {
                var cell = row.Panel().AsRow(4, new Edges(4));
                cell.Picture(Icons.All[(i + j) % Icons.All.Count], 30);
                texts.Add(cell.Text($"Item {i}", Theme.Note));
                texts.Add(cell.Text("1,250"));
                cell.ProgressBar(0.5f, null, 60, 10);
            }
        }
    }
}
