using Spirefold.Engine;

namespace Spirefold;

/// <summary>Measures how fast frames come.</summary>
public sealed class FrameRateSystem(IProtoDatabase protoDB)
{
    public IProtoDatabase ProtoDB { get; } = protoDB;

    /// <summary>Where the rate is shown, if anywhere.</summary>
    public Label? FrameRateLabel { get; set; }

    public PerformanceSystem? PerformanceSystem { get; private set; }

    public void SetPerformanceSystem(PerformanceSystem system) => PerformanceSystem = system;

    public void ResetMaxValues()
    {
    }

    public void Update()
    {
    }
}
