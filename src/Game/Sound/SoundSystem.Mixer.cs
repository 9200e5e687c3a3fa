using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

// Where recordings come from, and which channel of the mixer they go through.
public sealed partial class SoundSystem
{
    private static readonly AssetName<SoundMixer> MixerName = new("GameAudioMixer");
    private static readonly AssetName<AssetGroup> AssetGroupName = new("AssetGroupAudio");

    private readonly Dictionary<ProtoSoundGroup, MixerGroup?> defaultChannels = [];
    private SoundMixer? mixer;

    public static SoundClip? GetAudioClip(
        string file, KvAssetManager.CachePolicy policy = KvAssetManager.CachePolicy.EvictOnLevelEntryAndExit, bool useAssetGroup = true)
    {
        string? group = useAssetGroup ? AssetGroupName : null;
        return (useAssetGroup ? KvAssetManager.Load<SoundClip>(file, policy, group) : null) ?? KvAssetManager.Load<SoundClip>("Sounds/" + file, policy, group);
    }

    /// <summary>Brings the channels to the volumes that belong together under a name.</summary>
    public void ChangeMixerSnapshot(string name, float seconds)
    {
        if (mixer is null)
        {
            Log<SoundSystem>.Error("Mixer Null");
        }
        else if (!mixer.ChangeTo(name, seconds))
        {
            Log<SoundSystem>.Error("Could not find audio snapshot {0}", name);
        }
    }

    private void PreCacheSounds()
    {
        foreach (var file in ProtoDB.EnumerateDataByType<ProtoSound>().Where(static s => s.preload).SelectMany(static s => s.soundFiles ?? []))
        {
            GetAudioClip(file, KvAssetManager.CachePolicy.EvictManually);
        }
    }

    private void SetUpMixer()
    {
        musicKeys = MusicKeys.Load();
        mixer = KvAssetManager.Load<SoundMixer>(MixerName);
        if (mixer is null)
        {
            Log<SoundSystem>.Error("Could not load audio mixer!");
            return;
        }

        defaultChannels[ProtoSoundGroup.fx] = mixer.Find("FX Sub");
        defaultChannels[ProtoSoundGroup.vo] = mixer.Find("VO Sub");
        defaultChannels[ProtoSoundGroup.fanfare] = mixer.Find("Fanfare Sub");
        defaultChannels[ProtoSoundGroup.music] = mixer.Find("MX Sub");
    }

    private MixerGroup? GetMixerForData(ProtoSound sound)
    {
        if (mixer is null)
        {
            Log<SoundSystem>.Error("Mixer Null");
            return null;
        }

        if (!string.IsNullOrEmpty(sound.mixerChannel))
        {
            if (mixer.Find(sound.mixerChannel) is { } channel)
            {
                return channel;
            }

            Log<SoundSystem>.Error("Invalid mixer group {0} set for {1}! Default mixer will be used.", sound.mixerChannel, sound.id);
        }

        if (!defaultChannels.TryGetValue(sound.group, out var usual))
        {
            Log<SoundSystem>.Error("Invalid mixer and unknown group for sound data with id {0}", sound.id);
        }

        return usual;
    }
}
