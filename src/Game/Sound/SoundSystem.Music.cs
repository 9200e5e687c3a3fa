using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

// Music: one piece after the other, the old one fading out while the new one fades in.
public sealed partial class SoundSystem
{
    private const float MusicFadeoutLength = 0.3f;

    private IReadOnlyList<string>? playlist;
    private int playlistIndex = -1;
    private bool isPlaylistSequential;
    private Routine? pendingPlaylist;
    private MusicKeys? musicKeys;

    /// <summary>All pieces were heard in their order. Unless another list begins now, the same one does again.</summary>
    public event Action? PlaylistEnded;

    /// <summary>Null before the first piece of a list.</summary>
    public string? LastPlayedSongId { get; private set; }

    /// <summary>Of the music at this moment, for what sounds above it.</summary>
    public MusicKey Key => musicKeys != null && GetSoundGroup(ProtoSoundGroup.music)?.Latest() is var (piece, seconds) ? musicKeys.KeyOf(piece, seconds) : MusicKey.D;

    /// <summary>Plays pieces for as long as no other music is asked for.</summary>
    /// <param name="sequential">In this order, again and again; otherwise by chance, never the same twice in a row.</param>
    public void StartPlayingGameMusicOverride(IReadOnlyList<string>? soundIDs, bool sequential, float delay = 0)
    {
        if (soundIDs is not { Count: > 0 })
        {
            Log<SoundSystem>.Error($"KvSoundmanager::StartPlayingGameMusicOverride called with {(soundIDs is null ? "a null" : "an empty")} list!");
            return;
        }

        pendingPlaylist?.Stop();
        if (delay > float.Epsilon)
        {
            pendingPlaylist = StartRoutine(After(delay, Begin));
        }
        else
        {
            Begin();
        }

        void Begin()
        {
            (playlist, playlistIndex, isPlaylistSequential) = (soundIDs, -1, sequential);
            NextMusicClip(soundIDs);
        }
    }

    public void StopPlayingGameMusicOverride()
    {
        StopMusic();
        playlist = null;
    }

    public void StopMusic() => GetSoundGroup(ProtoSoundGroup.music)?.StopAllSounds();

    /// <summary>While one piece passes into the other: both fade to silence and stop.</summary>
    public void FadeAndStopMusic()
    {
        if (GetSoundGroup(ProtoSoundGroup.music) is { HasIdleSlot: false } music)
        {
            Ducking.FadeOutMusic(Math.Max(music.GetFirstAudioItem()?.musicFadeoutTime ?? 0, float.Epsilon), StopMusic);
        }
    }

    public void PreCacheAllLevelMusic(IEnumerable<string> soundIDs)
    {
        foreach (var file in soundIDs.Select(RecordOf).SelectMany(static s => s?.soundFiles ?? []))
        {
            GetAudioClip(file);
        }
    }

    /// <summary>Seconds.</summary>
    public float GetMusicDelay() => ProtoDB.GetSetting(Settings.MusicDelay);

    /// <param name="forceLoopOff">The piece ends, now and whenever it is played again.</param>
    public void PlayMusic(string soundID, bool forceLoopOff, float fadeInTime)
    {
        if (string.IsNullOrEmpty(soundID))
        {
            return;
        }

        if (RecordOf(soundID) is not { } sound)
        {
            Log<SoundSystem>.Warn("missing sound event: {0}", soundID);
            return;
        }

        if (forceLoopOff)
        {
            sound.loop = false;
        }

        var music = groups[ProtoSoundGroup.music];
        if (music.IsPlaying(sound))
        {
            return;
        }

        // Of two that still pass into each other, the older one makes room at once: or the player would hear neither them nor the new one.
        var playing = music.GetPlayingSoundSlots();
        var hasRoom = music.HasIdleSlot;
        foreach (var slot in playing)
        {
            music.StopSoundInSlot(slot, hasRoom || slot != playing[0] ? MusicFadeoutLength : 0);
        }

        if (music.GetAvailableSoundSlot() is var free && free == SoundGroup.InvalidSlotIndex)
        {
            Log<SoundSystem>.Error("Error!!! out of music channels!");
        }
        else
        {
            StartMusic(music, free, sound, fadeInTime > 0 ? fadeInTime : MusicFadeoutLength);
        }
    }

    private void StartMusic(SoundGroup music, int slot, ProtoSound sound, float fadeInTime)
    {
        music.SetSlot(slot, sound);
        if (music.PlaySoundSlot(slot, null, fadeInTime, null, 1) is not { } source)
        {
            Log<SoundSystem>.Error("Music playback failed");
        }
        else if (GetMixerForData(sound) is { } channel)
        {
            source.Group = channel;
            Ducking.MusicStarted();
        }
        else
        {
            Log<SoundSystem>.Warn("Bad Mixer for : {0}", sound.id);
        }
    }

    private void PlayMusicInsteadOfPlaylist(ProtoSound sound, float fadeInTime)
    {
        if (groups[ProtoSoundGroup.music].IsPlaying(sound))
        {
            Log<SoundSystem>.Warn("{0} Music is already playing. Aborting.", sound.id);
            return;
        }

        ClearQueuedMusic();
        playlist = null;
        PlayMusic(sound.id, forceLoopOff: false, fadeInTime);
    }

    private void ContinuePlaylist()
    {
        if (playlist is null || IsMusicPlaying)
        {
            return;
        }

        if (isPlaylistSequential && playlistIndex == playlist.Count - 1)
        {
            PlaylistEnded?.Invoke();
        }

        if (!IsMusicPlaying)
        {
            NextMusicClip(playlist);
        }
    }

    private void NextMusicClip(IReadOnlyList<string> songs)
    {
        if (isPlaylistSequential || songs.Count == 1)
        {
            playlistIndex = (playlistIndex + 1) % songs.Count;
        }
        else
        {
            do
            {
                playlistIndex = SharedRandom.Int(0, songs.Count);
            }
            while (songs[playlistIndex] == LastPlayedSongId && songs.Any(s => s != LastPlayedSongId));
        }

        if (songs[playlistIndex] is { Length: > 0 } song)
        {
            PlayMusic(song, forceLoopOff: true, 0);
            LastPlayedSongId = song;
        }
    }
}
