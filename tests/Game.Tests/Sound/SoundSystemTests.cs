/*
 * Checks which sounds play, and how loud the music is, when sounds compete, duck the music, follow
 * each other or loop. Each test builds a SoundStage with clips of chosen lengths, raises sounds,
 * runs the clock and compares the ids that still play. Play itself runs 0.01 seconds for each
 * sound, so the times between checks are picked to lie clear of the moments when clips begin and
 * end. A change to a length or a pause has to keep that distance.
 */
using Spirefold.Engine;

namespace Game.Tests.Sound;

public sealed class SoundSystemTests
{
    /// <summary>
    /// Ten sounds of equal priority, enough to take all the voices of the effects.
    /// </summary>
    private static readonly string[] Crowd = [.. Enumerable.Range(0, 10).Select(static i => $"crowd{i}")];

    [Fact]
    public void WhenAllVoicesPlayAMoreImportantSoundTakesTheNewestOfTheLeastImportant()
    {
        // All last 9 seconds, so none makes room by ending during the test.
        using var stage = new SoundStage([.. Crowd.Select(static id => (Fx(id, 5), 9f)), (Fx("equal", 5), 9), (Fx("urgent", 6), 9)]);
        stage.Play(Crowd);
        stage.Play("equal");
        // Equal priority isn't enough to push out a sound that plays.
        Assert.Equal(string.Join(' ', Crowd), stage.Playing([.. Crowd, "equal"]));
        stage.Play("urgent");
        // Priority 6 beats 5, and crowd9, which began last, has to go.
        Assert.Equal(string.Join(' ', Crowd[..9]) + " urgent", stage.Playing([.. Crowd, "urgent"]));
    }

    [Fact]
    public void ASoundPlaysOnceAFrameAndItsOldestVoiceMakesRoom()
    {
        // "tick" keeps the default limit on voices, which lets two play; "rare" allows one and
        // refuses the newcomer instead of ending the old one.
        using var stage = new SoundStage((Fx("tick", 5), 1), (new ProtoSound { id = "rare", group = ProtoSoundGroup.fx, maxSimultaneousVoices = 1, killNewestIfMaxReached = true }, 1));
        var fx = stage.System.GetSoundGroup(ProtoSoundGroup.fx)!;
        SoundSystem.RaiseAudio("tick");
        SoundSystem.RaiseAudio("tick");
        // Both calls fall in the same frame and give one voice.
        Assert.Equal(1, fx.GetSoundInstanceCount("tick"));

        stage.Run(0.5);
        stage.Play("tick", "tick");
        // Three have begun, at about 0, 0.5 and 0.51 seconds. Two are left, as the first made room
        // for the third.
        Assert.Equal(2, fx.GetSoundInstanceCount("tick"));
        // The first would have ended by now in any case; the two new ones go on.
        stage.Run(0.7);
        Assert.Equal(2, fx.GetSoundInstanceCount("tick"));

        stage.Play("rare");
        stage.Run(0.5);
        // Refused, as the first still plays. At about 1.1 seconds that first one has ended; a
        // second that had taken its place would play until about 1.5.
        stage.Play("rare");
        stage.Run(0.6);
        Assert.False(stage.System.IsSoundEventPlaying("rare"));
    }

    [Fact]
    public void ALineAndAFanfareLowerTheMusicAndEachGivesItBack()
    {
        var line = new ProtoSound { id = "line", group = ProtoSoundGroup.vo, MusicDuckingVolume = "0.3", TimeToDuckingVolume = 0.5f };
        var fanfare = new ProtoSound { id = "win", group = ProtoSoundGroup.fanfare, MusicDuckingVolume = "0.5", restoreoffset = 0.5f };
        using var stage = new SoundStage((line, 3), (fanfare, 4));
        stage.Play("line");
        stage.Run(0.6);
        Assert.Equal(0.3f, stage.MusicVolume, 0.001f);
        stage.Play("win");
        stage.Run(0.2);
        // The two duckings multiply: 0.3 * 0.5 = 0.15.
        Assert.Equal(0.15f, stage.MusicVolume, 0.001f);

        // While the window is hidden, sounds and ducking wait together.
        stage.Pause(true);
        // Far longer than either sound, so both would be over if the pause didn't hold them.
        stage.Run(20);
        stage.Pause(false);
        Assert.Equal("line win", stage.Playing("line", "win"));
        stage.Run(2.5);
        // About 3.3 seconds have been heard. The line ended at 3, and only the fanfare's 0.5 still
        // counts.
        Assert.Equal(0.5f, stage.MusicVolume, 0.001f);
        stage.Run(1);
        // The fanfare began at about 0.6 and ends at 4.6, but its restoreoffset gives the music
        // back half a second earlier, at about 4.1. Now it is 4.3: full music, and the fanfare
        // still plays.
        Assert.Equal((1f, "win"), (stage.MusicVolume, stage.Playing("line", "win")));
        stage.Run(0.5);
        Assert.Equal("", stage.Playing("line", "win"));
    }

    [Fact]
    public void ASecondFanfareDuringTheFirstLowersTheMusicNoFurther()
    {
        using var stage = new SoundStage([.. new[] { "first", "second" }.Select(static id =>
            (new ProtoSound { id = id, group = ProtoSoundGroup.fanfare, MusicDuckingVolume = "0.4", TimeToDuckingVolume = 0.1f, overrideExisting = true }, 2f))]);
        stage.Play("first");
        stage.Run(0.5);
        stage.Play("second");
        stage.Run(0.5);
        // Were the two fanfares multiplied like a line and a fanfare, this would be 0.16.
        Assert.Equal(0.4f, stage.MusicVolume, 0.001f);
        stage.Run(2);
        Assert.Equal(1, stage.MusicVolume);
    }

    [Fact]
    public void ASoundPlaysInTheKeyThatTheMusicHasReached()
    {
        // "coin-A" is listed so that a recording of that name exists for the key of A. There is no
        // "knock-A".
        using var stage = new SoundStage((Song("piece"), 20), (Fx("coin", 5), 0.5f), (Fx("coin-A", 5), 0.5f), (Fx("knock", 5), 0.5f));
        stage.System.PlayMusic("piece", forceLoopOff: true, 0);
        stage.Play("coin");
        Assert.Equal("coin", stage.Recording);
        // Takes the song past second 4, where its key becomes A.
        stage.Run(5);
        stage.Play("coin");
        Assert.Equal("coin-A", stage.Recording);
        // A noise has no key.
        stage.Play("knock");
        Assert.Equal("knock", stage.Recording);
    }

    [Fact]
    public void AFanfareThatCanNotBeHeardLeavesTheMusicAsItWas()
    {
        // With a throwawayChance of 100 the sound is dropped each time, and the music must not be
        // lowered for it.
        using var stage = new SoundStage(
            (new ProtoSound { id = "never", group = ProtoSoundGroup.fanfare, MusicDuckingVolume = "0.2", throwawayChance = 100 }, 1),
            (new ProtoSound { id = "cut", group = ProtoSoundGroup.fanfare, MusicDuckingVolume = "0.2" }, 60));
        stage.Play("never");
        stage.Run(0.5);
        Assert.Equal(1, stage.MusicVolume);
        stage.Play("cut");
        stage.Run(0.5);
        Assert.Equal(0.2f, stage.MusicVolume, 0.001f);
        // The clip lasts 60 seconds, so only this stop can end it. The fade of 0.3 is over at the
        // check 0.5 seconds later.
        SoundSystem.RaiseAudio("cut", stopAudio: true, fadeTime: 0.3f);
        stage.Run(0.5);
        Assert.Equal((1f, ""), (stage.MusicVolume, stage.Playing("cut")));
    }

    [Fact]
    public void APlaylistGoesOnUnheardUntilOtherMusicIsAskedFor()
    {
        using var stage = new SoundStage((Song("a"), 2.5f), (Song("b"), 2.5f), (Song("c"), 2.5f), (new ProtoSound { id = "other", group = ProtoSoundGroup.music }, 2.5f));
        stage.System.SetGroupMute(ProtoSoundGroup.music, true);
        stage.System.StartPlayingGameMusicOverride(["c"], sequential: true, delay: 4);
        // Replaces the playlist before it, whose "c" would otherwise come in after its delay of 4
        // seconds.
        stage.System.StartPlayingGameMusicOverride(["a", "b", "c"], sequential: true);
        stage.Run(1);
        // Looks at seconds 1 to 10, while the songs change at about 2.5, 5, 7.5 and 10. A change
        // comes slightly late, so second 5 still finds "b" and second 10 still finds "a".
        Assert.Equal("a a b b b c c a a a", stage.Hear(10, "a", "b", "c"));

        stage.System.StartPlayingGameMusicOverride(["a", "b"], sequential: false);
        stage.Run(0.5);
        stage.Play("other");
        stage.Run(0.2);
        // The old song is still fading out beside the new one, hence two slots.
        Assert.Equal(2, stage.System.GetSoundGroup(ProtoSoundGroup.music)!.GetPlayingSoundSlots().Count);
        stage.Run(0.3);
        // "other" is half a second old here and lasts 2.5, so the third look finds nothing. The
        // playlist doesn't come back after it.
        Assert.Equal("other other - -", stage.Hear(4, "a", "b", "other"));
    }

    [Fact]
    public void QueuedSoundsFollowEachOther()
    {
        using var stage = new SoundStage((Fx("first", 5), 2.5f), (Fx("second", 5), 1.2f), (Fx("third", 5), 1));
        stage.Play("first");
        // "first" ends at 2.5, "second" follows a second later, from 3.5 to 4.7, and "third" comes
        // straight after that, though it too was queued behind "first".
        stage.System.QueueSound("first", "second", 1);
        stage.System.QueueSound("first", "third", 0);
        Assert.Equal("first first first - second third -", stage.Hear(7, "first", "second", "third"));
        // "first" no longer plays, so there is nothing to wait for: "third" begins at once and the
        // delay of 5 is not used.
        stage.System.QueueSound("first", "third", 5);
        Assert.Equal("third", stage.Playing("third"));
    }

    [Fact]
    public void ALoopEndsWithItsCountItsObjectOrItsTrigger()
    {
        using var stage = new SoundStage((Fx("call", 5), 0.5f), (new ProtoSound { id = "hum", group = ProtoSoundGroup.fx, loop = true }, 1));
        // A loopCount of 2 means two repeats after the first play. The delay runs from start to
        // start, so the call begins at 0, 2 and 4 seconds.
        var bird = Trigger("call", t => (t.isLooping, t.loopCount, t.loopingDelay) = (true, 2, 2));
        stage.Run(0.1);
        Assert.Equal("call - call - call - -", stage.Hear(7, "call"));
        bird.SceneObject.Destroy();

        var flock = Trigger("call", static t => (t.isLooping, t.loopingDelay) = (true, 2));
        stage.Run(0.1);
        Assert.Equal("call", stage.Hear(1, "call"));
        // The next call was due at 2 seconds, within the looks that follow.
        flock.SceneObject.Active = false;
        Assert.Equal("- - -", stage.Hear(3, "call"));

        var hive = Trigger("hum", static _ => { });
        // The clip lasts one second, so only a loop still plays after five.
        stage.Run(5);
        Assert.Equal("hum", stage.Playing("hum"));
        hive.SceneObject.Destroy();
        // A little more than one pass of the clip, so that a pass already begun can end.
        stage.Run(1.1);
        Assert.Equal("", stage.Playing("hum"));
    }

    [Fact]
    public void FanfaresGoOnWhileThePlayerWantsEitherMusicOrSounds()
    {
        using var stage = new SoundStage();
        // Fanfares are muted only once both music and sounds are, and are heard again as soon as
        // one of them is back.
        stage.Game.SetMusicMuted(true, "here");
        Assert.Equal("music", stage.Muted);
        stage.Game.SetSFXMuted(true, "here");
        Assert.Equal("music fx fanfare vo", stage.Muted);
        stage.Game.SetMusicMuted(false, "here");
        Assert.Equal("fx vo", stage.Muted);

        GameSounds.HandleGamePause(false);
        Assert.Equal("fx fanfare vo", stage.Muted);
    }

    private static ProtoSound Fx(string id, int priority) => new() { id = id, group = ProtoSoundGroup.fx, priority = priority };

    /// <summary>
    /// The record loops, yet playlists and forceLoopOff play it through once.
    /// </summary>
    private static ProtoSound Song(string id) => new() { id = id, group = ProtoSoundGroup.music, loop = true };

    private static TriggerSound Trigger(string sound, Action<TriggerSound> setUp)
    {
        // Made inactive so that setUp can fill in the fields first; turning the object active is
        // what sets the trigger off.
        var source = new SceneObject(sound) { Active = false };
        var trigger = source.Add<TriggerSound>();
        trigger.soundIds = [sound];
        setUp(trigger);
        source.Active = true;
        return trigger;
    }
}
