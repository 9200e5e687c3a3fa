using System.Security.Cryptography;
using System.Text;
using Spirefold.Engine;

namespace Spirefold.Authoring.Sounds;

/// <summary>All recordings, and the mixer that they go through.</summary>
internal static class SoundBundle
{
    private static readonly byte[] Recipe = WorkCache.RecipeOf(typeof(SoundBundle).Assembly, "Sounds/");

    public static void Fill(BundleWriter bundle)
    {
        var clips = PlayAll();
        Array.ForEach(clips, clip => bundle.Add(clip));
        bundle.Add(new AssetGroup { Name = "AssetGroupAudio", Assets = clips });
        bundle.Add(new GameAudioSettings { Name = "GameAudioSettings" });
        bundle.Add(Mixer());
    }

    /// <summary>For listening to them one by one.</summary>
    public static void WriteFiles(string folder)
    {
        Directory.CreateDirectory(folder);
        foreach (var clip in PlayAll())
        {
            File.WriteAllBytes(Path.Combine(folder, $"{clip.Name}.wav"), clip.File.Span);
        }
    }

    private static SoundClip[] PlayAll()
    {
        var effects = Effects.All.SelectMany(static effect => effect.Files.Select((file, take) => (Effect: effect, File: file, Take: take))).AsParallel().AsOrdered()
            .Select(static e => Record(e.File, () => SoundCheck.Finish(e.File, e.Effect.Record(e.Take), SoundCheck.Effects).ToFile()));
        var songs = Songs.All.AsParallel().AsOrdered()
            .Select(static song => Record(song.Key, () => SoundCheck.Finish(song.Key, song.Value(), SoundCheck.Music, isPiece: true).ToFile(isWide: true)));
        var waiting = Record("waitingMusic", static () => SoundCheck.Finish("waitingMusic", Songs.Waiting(), SoundCheck.Music).ToFile(isWide: true));
        var surroundings = Record("Surroundings", static () => SoundCheck.Finish("Surroundings", Surroundings.Play(), SoundCheck.Surroundings).ToFile(isWide: true));
        return [.. effects, .. songs, waiting, surroundings];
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
