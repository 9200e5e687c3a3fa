namespace Spirefold;

/// <summary>What a pin is to the player. How it makes room follows from that: each kind has a row in <see cref="PinRules"/>.</summary>
public enum PinKind
{
    /// <summary>It can be tapped, now or later.</summary>
    Bubble,

    /// <summary>It only tells something.</summary>
    Sign,

    /// <summary>The player is to use it now.</summary>
    Call,

    /// <summary>One of several that are compared.</summary>
    Sum,

    /// <summary>What comes of a drop, and its price.</summary>
    Terms,

    /// <summary>Buttons for the building in the hand: without them there is no way out.</summary>
    Tools,
}

/// <summary>How the kinds of pins make room for each other and for the edge of the screen.</summary>
/// <param name="Distance">A pin makes room for nearer ones, and lies behind them. The square of its distance counts this many times.</param>
/// <param name="StepsUp">Rises over others like it as far as it has to, also under a screen. Others rise by their own height at most, and hide where that is not enough.</param>
/// <param name="StaysOnScreen">Leaves what it belongs to, so that all of it can be read.</param>
internal readonly record struct PinRules(float Distance, bool StepsUp, bool StaysOnScreen)
{
    private const float Near = 0.0001f;
    private const float Far = 10_000;

    public static PinRules Of(PinKind kind) => kind switch
    {
        PinKind.Bubble => new(1, StepsUp: false, StaysOnScreen: false),
        PinKind.Sign => new(Far, StepsUp: false, StaysOnScreen: false),
        PinKind.Call => new(Near, StepsUp: false, StaysOnScreen: false),
        PinKind.Sum => new(1, StepsUp: true, StaysOnScreen: false),
        PinKind.Terms => new(1, StepsUp: false, StaysOnScreen: true),
        PinKind.Tools => new(Near, StepsUp: false, StaysOnScreen: true),
        _ => throw new ArgumentOutOfRangeException(nameof(kind), kind, null),
    };
}
