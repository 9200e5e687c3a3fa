using Spirefold.Engine;

namespace Spirefold;

/// <summary>The keys that the music is in. Sounds with a tone are recorded in each: those beyond the first have its name behind theirs.</summary>
public enum MusicKey
{
    D = 0,
    G = 1,
    A = 2,
}

/// <summary>In which key each piece of music is, and from which moment on.</summary>
public sealed class MusicKeys : DataAsset
{
    private static readonly AssetName<MusicKeys> AssetName = new("MusicKeys");

    /// <summary>Those of one piece in their order.</summary>
    [Authored] public Modulation[] Changes { get; set; } = [];

    public static MusicKeys? Load() => KvAssetManager.Load<MusicKeys>(AssetName);

    /// <summary>The recording of a sound that agrees with a key.</summary>
    public static string NameIn(MusicKey key, string file) => key == MusicKey.D ? file : $"{file}-{key}";

    public MusicKey KeyOf(string piece, float seconds) => Array.FindLast(Changes, c => c.Piece == piece && c.Seconds <= seconds)?.Key ?? MusicKey.D;
}

public sealed class Modulation
{
    public string Piece { get; set; } = "";

    public float Seconds { get; set; }

    public MusicKey Key { get; set; }
}
