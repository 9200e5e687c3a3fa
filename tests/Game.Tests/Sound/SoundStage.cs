/*
 * Builds a working sound system on a headless host, so that a test can raise sounds by id and read
 * back which of them play. The constructor registers the mixer, the music keys and a clip for each
 * recording before it makes and starts the systems. Tests move time on with Run, which updates the
 * sound system and steps the host in turn; Play and Hear both go through it. The system also goes
 * into the static SoundSystem.Instance, so a test should use one stage at a time and dispose of
 * it.
 */
using Spirefold.Engine;

namespace Game.Tests.Sound;

/// <summary>The sound system over a few records, whose recordings are silence of a known length. Nothing is heard; all the rest is as in the game.</summary>
internal sealed class SoundStage : IDisposable
{
    /// <summary>
    /// Samples per second. A sound of 2.5 seconds becomes 2.5 * 1000 = 2500 zeros on one channel.
    /// </summary>
    private const int Rate = 1000;

    private readonly HeadlessHost host = new();
    private readonly ProtoDatabase database = new();

    public SoundStage(params (ProtoSound Sound, float Seconds)[] sounds)
    {
        var boot = new SceneObject("boot").Add<GameComponent>();
        var master = new MixerGroup { Name = "Master" };
        var mixer = new SoundMixer();
        mixer.Groups.AddRange([master, .. new[] { "MX Sub", "FX Sub", "Fanfare Sub", "VO Sub" }.Select(name => new MixerGroup { Name = name, Outer = master })]);
        BuiltInAssets.Add("GameAudioMixer", mixer);
        // The second entry puts "piece" in A from its second 4 on; a song with another id has no
        // entry here.
        BuiltInAssets.Add("MusicKeys", new MusicKeys { Changes = [new Modulation { Piece = "piece" }, new Modulation { Piece = "piece", Seconds = 4, Key = MusicKey.A }] });
        database.LoadCustom(d =>
        {
            foreach (var (sound, seconds) in sounds)
            {
                // A record without files gets its own id as its recording, so a test can compare
                // Recording with the id.
                sound.soundFiles ??= [sound.id];
                sound.volumeMin = 1;
                d.Data[sound.id] = sound;
                foreach (var file in sound.soundFiles)
                {
                    BuiltInAssets.Add(file, SoundClip.FromSamples(new float[(int)(seconds * Rate)], 1, Rate, file));
                }
            }

            return true;
        });

        var loadingScreen = new LoadingScreenSystem(new TweenHelper(boot.SceneObject), database);
        var performance = new PerformanceSystem(boot, database, new SceneTransitionHelper(boot, loadingScreen), loadingScreen, new FrameRateSystem(database));
        System = new SoundSystem(database, performance);
        SoundSystem.Instance = System;
        Game = new GameSounds(System, database, new SceneTransitionHelper(boot, loadingScreen), new BackButtonStack(new InputDisablerSystem()), loadingScreen);
        System.Start(new SceneObject("ear").Add<SoundListener>(), null);
        // Tests begin with every group audible, whatever Start has set.
        foreach (var group in Enum.GetValues<ProtoSoundGroup>())
        {
            System.SetGroupMute(group, false);
        }
    }

    public SoundSystem System { get; }

    public GameSounds Game { get; }

    /// <summary>The groups that can't be heard.</summary>
    public string Muted => string.Join(' ', Enum.GetValues<ProtoSoundGroup>().Where(System.GetGroupMute));

    /// <summary>Of the effect that began last.</summary>
    public string? Recording => System.GetSoundGroup(ProtoSoundGroup.fx)!.Latest()?.Name;

    public float MusicVolume => System.GetGroupVolume(ProtoSoundGroup.music);

    public void Dispose() => host.Dispose();

    public void Pause(bool paused) => host.Pause(paused);

    public void Run(double seconds)
    {
        // The microsecond taken off keeps a rounding error in the clock from adding one more step
        // at the end.
        for (var end = Clock.Real + seconds - 1e-6; Clock.Real < end;)
        {
            System.Update();
            host.Step();
        }
    }

    /// <summary>Each begins in a frame of its own.</summary>
    public void Play(params string[] sounds)
    {
        foreach (var sound in sounds)
        {
            SoundSystem.RaiseAudio(sound);
            Run(0.01);
        }
    }

    /// <summary>Those of these sounds that play, in their order.</summary>
    public string Playing(params string[] sounds) => string.Join(' ', sounds.Where(System.IsSoundEventPlaying));

    /// <summary>What plays at each full second from now on.</summary>
    public string Hear(int seconds, params string[] sounds)
    {
        var heard = new List<string>();
        for (var i = 0; i < seconds; i++)
        {
            // The look comes before the run: Hear(3) looks after 0, 1 and 2 seconds and returns at
            // 3. Silence is written as "-", so that each second keeps its place.
            heard.Add(Playing(sounds) is { Length: > 0 } now ? now : "-");
            Run(1);
        }

        return string.Join(' ', heard);
    }
}
