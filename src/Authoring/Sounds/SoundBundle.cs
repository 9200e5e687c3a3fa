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
        bundle.Add(new MusicKeys { Name = "MusicKeys", Changes = [.. Songs.All.SelectMany(static song => song.Value().Keys.Select(k => new Modulation { Piece = song.Key, Seconds = k.Seconds, Key = k.Key }))] });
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
        var effects = Enum.GetValues<MusicKey>()
            .SelectMany(static key => Effects.All.SelectMany(effect => effect.Files.Select((file, take) => (Effect: effect, Take: take, Key: key, File: MusicKeys.NameIn(key, file)))))
            .AsParallel().AsOrdered().Select(static e => Record(e.File, () => Record(e.Effect, e.Take, e.Key, e.File))).Where(static clip => clip != null).OfType<SoundClip>();
        var songs = Songs.All.AsParallel().AsOrdered()
            .Select(static song => Record(song.Key, () => SoundCheck.Finish(song.Key, song.Value().Play(), SoundCheck.Music, isPiece: true).ToFile(isWide: true))!);
        var waiting = Record("waitingMusic", static () => SoundCheck.Finish("waitingMusic", Songs.Waiting().Play(), SoundCheck.Music).ToFile(isWide: true))!;
        var surroundings = Record("Surroundings", static () => SoundCheck.Finish("Surroundings", Surroundings.Play(), SoundCheck.Surroundings).ToFile(isWide: true))!;
        return [.. effects, .. songs, waiting, surroundings];
    }

    // Noise is the same in any key.
    private static byte[] Record(Effect effect, int take, MusicKey key, string name)
    {
        var tape = effect.Record(take, key);
        return key == MusicKey.D || tape.HasTones ? SoundCheck.Finish(name, tape, SoundCheck.Effects).ToFile() : [];
    }

    /// <summary>Null when there was nothing to record.</summary>
    private static SoundClip? Record(string name, Func<byte[]> play) =>
        (WorkCache.Current?.Get(SHA256.HashData([.. Recipe, .. Encoding.UTF8.GetBytes(name)]), play) ?? play()) is { Length: > 0 } file ? new SoundClip(file, name) : null;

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
