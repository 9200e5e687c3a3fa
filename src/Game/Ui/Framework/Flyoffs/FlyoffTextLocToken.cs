using Quarn.Content.QLocalization;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A text with a name in it, and a number.</summary>
public sealed class FlyoffTextLocToken : Flyoff
{
    /// <summary>Degrees about the line of sight.</summary>
    [Authored] public Curve RotateCurve { get; set; } = Curve.Constant(0);

    public LocalizerToken? GetLocToken { get; private set; }

    public int GetInteger { get; private set; }

    public void Initialize(string locKey, LocalizerToken token, int integer)
    {
        GetLocToken = token;
        GetInteger = integer;
        Begin(locKey);
    }

    protected override void Pose(float share) => Transform.EulerAngles = new(0, 0, RotateCurve.Evaluate(share));
}
