using System.Security.Cryptography;
using System.Text;
using Spirefold.Engine;

namespace Spirefold.Authoring.Sounds;

/// <summary>All recordings, and the mixer that they go through.</summary>
internal static class SoundBundle
{
    // Effects stand level with each other. Music lies well below them.
    private const float EffectLoudness = 0.17f;
    private const float MusicLoudness = 0.085f;

    private static readonly byte[] Recipe = WorkCache.RecipeOf(typeof(SoundBundle).Assembly, "Sounds/");

    public static void Fill(BundleWriter bundle)
    {
        var effects = Effects.All.AsParallel().AsOrdered().Select(static effect => Record(effect.Id, () =>
        {
            var tape = new Tape(effect.Seconds);
            effect.Play(tape);
            return tape.Finish(EffectLoudness).ToFile();
        }));
        var songs = Songs.All.AsParallel().AsOrdered().Select(static song => Record(song.Key, () => song.Value().Finish(MusicLoudness).ToFile(isWide: true)));
        SoundClip[] clips = [.. effects, .. songs];
        Array.ForEach(clips, clip => bundle.Add(clip));
        bundle.Add(new AssetGroup { Name = "AssetGroupAudio", Assets = clips });
        bundle.Add(new GameAudioSettings { Name = "GameAudioSettings" });
        bundle.Add(Mixer());
    }

    private static SoundClip Record(string name, Func<byte[]> play) =>
        new(WorkCache.Current?.Get(SHA256.HashData([.. Recipe, .. Encoding.UTF8.GetBytes(name)]), play) ?? play(), name);

    private static SoundMixer Mixer()
    {
        var master = new MixerGroup { Name = "Master" };
        var mixer = new SoundMixer { Name = "GameAudioMixer" };
        mixer.Groups.Add(master);
        foreach (var name in (ReadOnlySpan<string>)["MX Sub", "FX Sub", "Fanfare Sub", "VO Sub"])
        {
            mixer.Groups.Add(new MixerGroup { Name = name, Outer = master });
        }

        return mixer;
    }
}
