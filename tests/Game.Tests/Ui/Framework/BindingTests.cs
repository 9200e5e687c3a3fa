/*
 * Checks how the properties of a view model reach labels, switches and bars. Purse stands in for a
 * real view model and sits on the screen object, with the bound objects below it. Coins and Limits
 * announce a change from their setters, while Seconds is a plain property that is looked at once a
 * second. Each test sets properties, moves the host's clock where time matters, and reads the
 * bound object or the list of announced names.
 */
using Spirefold.Engine;

namespace Game.Tests.Ui.Framework;

public sealed class BindingTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly SceneObject screen = new("screen");
    private readonly Purse purse;

    public BindingTests() => purse = screen.Add<Purse>();

    public void Dispose() => host.Dispose();

    [Fact]
    public void LabelsFollowTheirHostOnceItIsReady()
    {
        // The label shows the second entry of Limits, hence the 20.
        var amounts = Label("Coins {0:N0} of {1}", nameof(Purse.Coins), nameof(Purse.Limits));
        host.Step();
        Assert.Equal("Coins 0 of 20", amounts.Text);

        purse.Initialize(null, []);
        purse.Coins = 1200;
        // The label follows the setter without a step of the host. N0 is formatted here too,
        // because its separator depends on the culture.
        Assert.Equal($"Coins {1200:N0} of 20", amounts.Text);

        // The same value again is no change: Coins appears only once in the list below.
        purse.Coins = 1200;
        // There is no second entry any more, and the label shows nothing in its place.
        purse.Limits = [1];
        Assert.Equal($"Coins {1200:N0} of ", amounts.Text);
        Assert.Equal([nameof(Purse.Coins), nameof(Purse.Limits)], purse.Announced);
    }

    [Fact]
    public void WhatIsMarkedIsLookedAtUntilTheObjectIsHidden()
    {
        purse.Initialize(null, []);
        host.StepSeconds(0.9);
        // Set at 0.9 seconds, and the look at one second finds it. The five looks after that find
        // no change and announce nothing.
        purse.Seconds = 3;
        host.StepSeconds(0.2);
        host.StepSeconds(5);
        Assert.Equal([nameof(Purse.Seconds)], purse.Announced);

        // After being hidden and shown again the object is still looked at: nothing after half a
        // second, but the change is announced by 1.1.
        screen.Active = false;
        screen.Active = true;
        purse.Seconds = 4;
        host.StepSeconds(0.5);
        Assert.Single(purse.Announced);
        host.StepSeconds(0.6);
        Assert.Equal(2, purse.Announced.Count);
    }

    [Fact]
    public void ModelsAreTakenApartOnlyWhenAllOfThemFit()
    {
        var (name, count) = ("old", 7);
        // Null doesn't fit an int, and three models don't fit two variables.
        Assert.False(ViewModelBase.ValidateArguments(["new", null], out name, out count));
        Assert.False(ViewModelBase.ValidateArguments(["new", 1, 2], out name, out count));
        // A refusal leaves both variables as they were, even though "new" fitted the first.
        Assert.Equal(("old", 7), (name, count));
        Assert.True(ViewModelBase.ValidateArguments(["new", 8], out name, out count));
        Assert.Equal(("new", 8), (name, count));
    }

    [Fact]
    public void StatesShowTheirObjects()
    {
        var (rich, poor, both) = (new SceneObject("rich", screen), new SceneObject("poor", screen), new SceneObject("both", screen));
        var binder = new SceneObject("switch", screen).Add<UIStateSwitchBinder>();
        (binder.StateProperty, binder.DefaultState) = (nameof(Purse.Coins), "0");
        // "both" belongs to both states, so it must stay active when one gives way to the other.
        binder.States = [new("0", poor, both), new("5", rich, both)];
        purse.Initialize(null, []);

        Assert.Equal((false, true, true), Shown(5));
        // No state is called "77", so the default "0" applies.
        Assert.Equal((true, false, true), Shown(77));

        (bool, bool, bool) Shown(int coins)
        {
            purse.Coins = coins;
            return (poor.Active, rich.Active, both.Active);
        }
    }

    [Fact]
    public void BarsFillInTimeAndEmptyAtOnce()
    {
        // Has to be in the scene for the bar to move over time.
        new SceneObject("tweens").Add<QTween>();
        var bar = CanvasRect.New("bar", screen.Transform).SceneObject.Add<Slider>();
        var binder = bar.SceneObject.Add<UISliderBinder>();
        (binder.ValueProperty, binder.TotalProperty, binder.TotalIndex) = (nameof(Purse.Coins), nameof(Purse.Limits), 0);
        (binder.Ease, binder.Direction, binder.IgnoreEaseOnFirstBind) = (true, UISliderBinder.EaseDirection.Positive, true);
        purse.Initialize(null, []);
        purse.Coins = 2;
        // 2 of Limits[0], which is 10. The first value is shown at once because of
        // IgnoreEaseOnFirstBind.
        Assert.Equal(0.2f, bar.Value);

        purse.Coins = 7;
        host.StepSeconds(0.5);
        // On the way from 0.2 to 0.7, about the middle after half a second; 1.1 seconds after the
        // change the bar has arrived.
        Assert.InRange(bar.Value, 0.4f, 0.5f);
        host.StepSeconds(0.6);
        Assert.Equal(0.7f, bar.Value);

        purse.Coins = 1;
        // With the direction Positive only a rise takes time.
        Assert.Equal(0.1f, bar.Value);
    }

    private Label Label(string format, string first, string second)
    {
        var label = CanvasRect.New("amount", screen.Transform).SceneObject.Add<Label>();
        var binder = label.SceneObject.Add<UILabelBinder>();
        (binder.StringFormat, binder.BindProperties) = (format, [new(first), new(second, 1)]);
        return label;
    }

    private sealed class Purse : ViewModelBase
    {
        private int coins;
        private int[] limits = [10, 20];

        /// <summary>
        /// Listens from the start, so that Announced holds each change in its order.
        /// </summary>
        public Purse() => PropertyChanged += (_, e) => Announced.Add(e.PropertyName!);

        public List<string> Announced { get; } = [];

        public int Coins
        {
            get => coins;
            set => SetProperty(ref coins, value);
        }

        public int[] Limits
        {
            get => limits;
            set => SetProperty(ref limits, value);
        }

        /// <summary>
        /// Its setter announces nothing; a change is noticed only when the second's look compares
        /// values.
        /// </summary>
        [Observe(ObserveFrequency.Second)]
        public int? Seconds { get; set; }

        public override void Initialize(ViewModelBase? parent, object?[]? models)
        {
            SetupObservableProperties();
            base.Initialize(parent, models);
        }
    }
}
