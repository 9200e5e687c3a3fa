using System.Globalization;
using Spirefold.Authoring.Sounds;

namespace Spirefold.Authoring;

/// <summary>How each sound behaves in the game, and which music belongs to which size of city.</summary>
internal static class SoundRecords
{
    private const string MusicStepsBack = "0.45";

    public static IEnumerable<ProtoData> All =>
    [
        .. Effects.All.Select(Record),
        .. Songs.All.Keys.Select(static id => Song(id)),
        Song("waitingMusic", loops: true),
        new ProtoSound { id = "Surroundings", soundFiles = ["Surroundings"], loop = true, group = ProtoSoundGroup.fx, priority = 100, maxSimultaneousVoices = 1, volumeMin = 1 },
        Playlist("music_village", 0, "MainTheme", "MusicOrchard", "MusicKites", "MusicMarket", "MusicBicycle"),
        Playlist("music_town", 800, "MusicMarket", "MusicBicycle", "MusicOrchard", "MusicKites", "MainTheme", "MusicHarbor"),
        Playlist("music_city", 15_000, "MusicHarbor", "MusicBicycle", "MusicVeranda", "MusicMarket", "MusicOrchard", "MusicSkyline"),
        Playlist("music_skyline", 120_000, "MusicSkyline", "MusicVeranda", "MusicHarbor", "MusicBicycle", "MusicMarket", "MainTheme"),
    ];

    private static ProtoSound Record(Effect effect) => new()
    {
        id = effect.Id,
        soundFiles = [.. effect.Files],
        minimizeRepeat = true,
        group = effect.IsFanfare ? ProtoSoundGroup.fanfare : ProtoSoundGroup.fx,
        priority = effect.Priority,
        maxSimultaneousVoices = effect.MostAtOnce,
        volumeMin = effect.Loudness,
        pitchMin = 1 - effect.PitchRange,
        pitchMax = 1 + effect.PitchRange,
        preload = true,
        MusicDuckingVolume = effect.IsFanfare ? MusicStepsBack : null,
        TimeToDuckingVolume = effect.IsFanfare ? 0.15f : 0,
        restoretime = effect.IsFanfare ? 0.8f : 0,
        restoreoffset = effect.IsFanfare ? 0.5f : 0,
    };

    private static ProtoSound Song(string id, bool loops = false) => new()
    {
        id = id,
        soundFiles = [id],
        loop = loops,
        group = ProtoSoundGroup.music,
        priority = 100,
        maxSimultaneousVoices = 1,
        volumeMin = 1,
        musicFadeoutTime = 0.3f,
    };

    private static ProtoMapMusic Playlist(string id, int cityScore, params string[] songs) => new() { id = id, CityScore = cityScore, SoundIDPlaylist = songs };
}
