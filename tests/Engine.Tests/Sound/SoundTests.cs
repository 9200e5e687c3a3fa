using System.Numerics;

namespace Spirefold.Engine.Tests;

public sealed class SoundTests : IDisposable
{
    private const int Rate = 8000;

    private readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    [Fact]
    public void SourceEndsByItsLengthWithoutADevice()
    {
        var source = AddSource(Tone(1));
        source.Pitch = 2;
        source.IsMuted = true;
        source.Play();
        host.StepSeconds(0.4);
        Assert.True(source.IsPlaying);
        Assert.Equal(0.8f, source.Time, 0.05f);
        host.StepSeconds(0.2);
        Assert.False(source.IsPlaying);

        source.Loops = true;
        source.Play();
        host.StepSeconds(0.7);
        source.Loops = false;
        Assert.True(source.IsPlaying);
        host.Pause(true);
        host.StepSeconds(5);
        Assert.True(source.IsPlaying);
        host.Pause(false);
        host.StepSeconds(0.5);
        Assert.False(source.IsPlaying);

        source.SceneObject.Active = false;
        source.Play();
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void LoudnessFollowsPlaceGroupAndSnapshot()
    {
        var master = new MixerGroup { Name = "Master" };
        var music = new MixerGroup { Name = "MX Sub", Outer = master };
        var mixer = new SoundMixer();
        mixer.Groups.AddRange([master, music]);
        mixer.Snapshots.Add(new MixerSnapshot("Quiet", ("MX Sub", 0.5f), ("Master", 0.4f)));
        new SceneObject("ear").Add<SoundListener>();
        var source = AddSource(Tone(60));
        (source.Group, source.SpatialBlend, source.MinDistance, source.MaxDistance) = (mixer.Find("MX"), 1, 10, 30);
        source.Transform.Position = new Vector3(0, 0, 20);
        source.Play();
        host.Step();
        Assert.Equal(0.5f, source.Gain.X, 0.001f);

        Assert.False(mixer.ChangeTo("Loud", 1));
        Assert.True(mixer.ChangeTo("Quiet", 1));
        host.StepSeconds(0.5);
        Assert.Equal(0.5f * 0.75f * 0.7f, source.Gain.X, 0.02f);
        host.StepSeconds(0.6);
        Assert.Equal(0.5f * 0.5f * 0.4f, source.Gain.X, 0.001f);

        source.Transform.Position = new Vector3(5, 0, 0);
        host.Step();
        Assert.True(source.Gain.Y > source.Gain.X * 2);
    }

    [Fact]
    public void VoicePlaysEverySampleAndFallsSilentWithoutAClick()
    {
        var voice = new SoundVoice(new WholeSamples([1000, 2000, 3000, 4000], 1, Rate), 0) { Pitch = 0.5f, TargetGain = Vector2.One };
        var output = new float[20];
        voice.Mix(output, Rate);
        float[] expected = [1000, 1500, 2000, 2500, 3000, 3500, 4000, 4000, 0, 0];
        for (var i = 0; i < expected.Length; i++)
        {
            Assert.Equal(expected[i] / short.MaxValue, output[i * 2], 0.0001f);
        }

        Assert.True(voice.HasEnded);
        var loud = new SoundVoice(new WholeSamples([.. Enumerable.Repeat((short)20_000, 1000)], 1, Rate), 0) { Pitch = 1, TargetGain = Vector2.One };
        loud.Mix(output, Rate);
        loud.End();
        Array.Clear(output);
        loud.Mix(output, Rate);
        Assert.Equal(0, output[^1], 0.001f);
        Assert.True(loud.HasEnded && output[0] > 0.5f);
    }

    [Fact]
    public void ClipsAreReadFromWavAndOgg()
    {
        var ogg = new SoundClip(File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "Sound", "tone.ogg")));
        Assert.Equal((0.5f, 1, 22_050), (ogg.Length, ogg.Channels, ogg.Rate));
        Assert.True(SpinWait.SpinUntil(() => ogg.Samples is not null, 10_000));
        Assert.InRange(Enumerable.Range(0, ogg.Samples!.Frames).Max(i => ogg.Samples.At(i, 0)), 9_000, 15_000);
        Assert.Equal(11_025, ogg.Samples.Frames);

        var wav = SoundClip.FromSamples([0, 0, 0.5f, -1], 2, Rate);
        Assert.Equal((0, 0, 16_383, -32_767), (wav.Samples!.At(0, 0), wav.Samples.At(0, 1), wav.Samples.At(1, 0), wav.Samples.At(1, 1)));
        Assert.Throws<InvalidDataException>(() => new SoundClip(new byte[] { 1, 2, 3 }));
        Assert.Throws<InvalidDataException>(() => new SoundClip(wav.File[..40]));
    }

    [Fact]
    public void PackedMusicIsDecodedWhileItPlays()
    {
        // Longer than a block, and another tone on each side.
        var wave = Enumerable.Range(0, 4000).Select(static i => MathF.Sin(i / 2 * (i % 2 == 0 ? 0.05f : 0.11f)) * 0.5f).ToArray();
        var clip = SoundClip.FromSamples(wave, 2, Rate, isPacked: true);
        Assert.InRange(clip.File.Length, 2000, 3500);
        var samples = clip.Samples!;
        Assert.InRange(samples.Frames, 2000, 2600);
        foreach (var frame in (int[])[300, 504, 505, 504, 1600, 1999])
        {
            Assert.Equal(wave[frame * 2], samples.At(frame, 0) / (float)short.MaxValue, 0.03f);
            Assert.Equal(wave[(frame * 2) + 1], samples.At(frame, 1) / (float)short.MaxValue, 0.03f);
        }
    }

    private static SoundClip Tone(float seconds) => SoundClip.FromSamples(new float[(int)(seconds * Rate)], 1, Rate);

    private static SoundSource AddSource(SoundClip clip)
    {
        var source = new SceneObject("source").Add<SoundSource>();
        source.Clip = clip;
        return source;
    }
}
