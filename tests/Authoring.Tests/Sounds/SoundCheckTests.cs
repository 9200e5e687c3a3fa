/*
 * Feeds SoundCheck and Score with small inputs that have one known flaw each, next to inputs
 * without any. Tapes are made from instruments and then spoilt by hand, while melodies are short
 * strings of notes set against one chord.
 */
namespace Spirefold.Authoring.Sounds;

public sealed class SoundCheckTests
{
    [Theory]
    [InlineData("", 0)]
    [InlineData("is at", 6)]
    [InlineData("is at", -6)]
    [InlineData("peak", 0, 0.95f)]
    [InlineData("clicks", 0, 0, 0)]
    [InlineData("clicks", 0, 0, 7999)]
    public void TheBuildHearsWhatIsWrongWithASound(string fault, double louder, float peak = 0, int click = -1)
    {
        var tape = new Tape(0.25).Play(0, 0.25, Instruments.Marimba(440)).Finish(SoundCheck.Effects.Loudness + louder, SoundCheck.Effects.Stretch);
        if (peak > 0)
        {
            tape.Left[4000] = peak;
        }

        // The default is -1 because 0 is a real position: the first sample is one of the cases.
        if (click >= 0)
        {
            tape.Right[click] = 0.02f;
        }

        var faults = SoundCheck.FindFaults(tape, SoundCheck.Effects).ToArray();
        // One flaw must give one fault, so the other checks have to stay silent about it.
        Assert.Equal(fault.Length == 0 ? 0 : 1, faults.Length);
        Assert.All(faults, f => Assert.Contains(fault, f));
    }

    [Fact]
    public void APieceOfMusicIsLongAndEndsInQuiet()
    {
        // The note starts at 115 s and lasts 4 s, up to the very end of the 119 s tape. On the 130
        // s tape it leaves 11 s of quiet.
        var tape = new Tape(119).Play(115, 4, Instruments.Flute(440, 4));
        Assert.Equal(["lasts 119 s only", "doesn't end in quiet"], SoundCheck.FindFaultsOfPiece(tape));
        Assert.Empty(SoundCheck.FindFaultsOfPiece(new Tape(130).Play(115, 4, Instruments.Flute(440, 4))));
    }

    [Theory]
    [InlineData("5:2 4:1 3:1", "rubs")]
    [InlineData("2:1 3:3", "begins beside the chord")]
    [InlineData("3:1 6:3", "lasts beside the chord")]
    [InlineData("3:1 2:1 1:1", "is too short")]
    public void AMelodyFitsItsChords(string melody, string why)
    {
        // The numbers after the colons add up to 4 in a full bar, as in 1 + 0.5 + 0.5 + 1 + 1.
        // Only the last bad melody falls short, with 3.
        Score Sing(string notes) => new Score(0.5, 4).Bars("1", null, notes, Instruments.Flute);
        Sing("3:1 4:0.5 5:0.5 6:1 5:1");
        // The reason is just the message of a failed test; it isn't compared with the exception.
        Assert.True(Record.Exception(() => Sing(melody)) is InvalidDataException, why);
    }
}
