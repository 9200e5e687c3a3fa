using Spirefold.Engine;

namespace Spirefold;

/// <summary>Values of several kinds, and clocks, to try binders on a layout: put it on the object above them. No screen of the game has it.</summary>
public sealed class TestViewModel : ViewModelBase
{
    private const int CountDown = 120;

    private long startTime;

    [Authored] public string GetTestString { get; set; } = "";

    [Authored] public int GetTestInt { get; set; }

    [Authored] public float GetTestFloat { get; set; }

    /// <summary>How often <see cref="TestClick"/> was called.</summary>
    public int GetTestClicks { get; private set; }

    public long GetTestTime => Now.ToUnixTimeSeconds();

    /// <summary>How much of this minute is over.</summary>
    public float GetFractionOfMinute => ((Now.Second * 1000) + Now.Millisecond) / 60_000f;

    /// <summary>Seconds since the start.</summary>
    public int GetTestTimer => (int)(GetTestTime - startTime);

    public int GetTestTimerMod4 => GetTestTimer % 4;

    public int GetTestTimerMod365 => GetTestTimer % 365;

    public int GetCountDownTimer => CountDown - (GetTestTimer % CountDown);

    [Observe(ObserveFrequency.Second)]
    public int[] GetTestList => GetTestTimer % 2 == 0 ? [1, 2, 3, 4, 4, 5, 6, 7, 8, 9] : [8, 6, 4, 2, 4, 2];

    private static DateTimeOffset Now => ModelRoot.Instance.TimeContext.UtcNow;

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        SetupObservableProperties();
        base.Initialize(parent, models);
        if (models is [int number, _, ..])
        {
            GetTestInt = number;
        }
    }

    public void TestClick()
    {
        GetTestClicks++;
        NotifyPropertyChanged(nameof(GetTestClicks));
    }

    protected override void OnStart()
    {
        startTime = GetTestTime;
        Initialize(null, []);
    }
}
