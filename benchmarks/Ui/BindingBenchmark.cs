using System.Globalization;
using BenchmarkDotNet.Attributes;
using Spirefold.Engine;

namespace Spirefold.Benchmarks;

/// <summary>A dialog of 100 bound texts: how long it takes to open, and how long a changed value takes to its label; beside the same by hand.</summary>
[MemoryDiagnoser]
public class BindingBenchmark
{
    private const int Elements = 100;

    private HeadlessHost host = null!;
    private CanvasRect screen = null!;
    private SceneObject template = null!;
    private Market market = null!;
    private Label label = null!;
    private int count;

    [GlobalSetup]
    public void Setup()
    {
        host = new HeadlessHost();
        screen = Canvas.Create().Rect;
        template = Template.Author(Build);
        market = Open().Get<Market>()!;
        label = market.SceneObject.GetBelow<Label>()!;
        host.Step();
    }

    [GlobalCleanup]
    public void Cleanup() => host.Dispose();

    /// <summary>With its first layout.</summary>
    [Benchmark]
    public void OpenDialog()
    {
        var dialog = Open();
        Canvas.SettleLayout();
        dialog.DestroyNow();
    }

    [Benchmark]
    public void ChangeValue() => market.Price0 = ++count;

    [Benchmark(Baseline = true)]
    public void ChangeLabel() => label.Text = (++count).ToString(CultureInfo.InvariantCulture);

    /// <summary>Nothing changes: it should allocate nothing.</summary>
    [Benchmark]
    public void StillFrame() => host.Step();

    private static SceneObject Build()
    {
        var card = CanvasRect.New("Market").AsGrid(10, 90, 40);
        card.SceneObject.Add<Market>();
        for (var i = 0; i < Elements; i++)
        {
            var binder = card.Text("0").SceneObject.Add<UILabelBinder>();
            binder.BindProperties = [new(i % 2 == 0 ? nameof(Market.Price0) : nameof(Market.Price1))];
        }

        return card.SceneObject;
    }

    private SceneObject Open()
    {
        var dialog = template.Instantiate(screen.SceneObject);
        dialog.Get<Market>()!.Initialize(null, null);
        return dialog;
    }

    public sealed class Market : ViewModelBase
    {
        private int price0;
        private int price1;

        public int Price0
        {
            get => price0;
            set => SetProperty(ref price0, value);
        }

        public int Price1
        {
            get => price1;
            set => SetProperty(ref price1, value);
        }

        public override void Initialize(ViewModelBase? parent, object?[]? models)
        {
            base.Initialize(parent, models);
            NotifyAllPropertiesChanged();
        }
    }
}
