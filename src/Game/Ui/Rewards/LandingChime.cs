using Spirefold.Engine;

namespace Spirefold;

/// <summary>A counter's own sound for what lands there. What follows soon sounds a step higher, as if it piled up.</summary>
public sealed class LandingChime : Component
{
    private const float Soon = 0.5f;

    // Closer together they would be one noise.
    private const float LeastGap = 0.075f;

    // Of the scale of seven those that never rub against the music.
    private static readonly int[] Steps = [0, 1, 2, 4, 5, 7];

    private double last = double.NegativeInfinity;
    private int step;

    [Authored] public string SoundId { get; set; } = "";

    public void Play()
    {
        var gap = Clock.Game - last;
        if (gap < LeastGap)
        {
            return;
        }

        // At the top the last three take turns: one tone again and again would rattle.
        step = gap >= Soon ? 0 : step + 1 < Steps.Length ? step + 1 : step - 2;
        last = Clock.Game;
        SoundSystem.RaiseAudio(SoundId, freqMult: GameHelper.ShiftAudioPitch(Steps[step]));
    }
}
