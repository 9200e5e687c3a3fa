namespace Spirefold.Engine.Tests;

public sealed class VideoPlayerTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    [Fact]
    public void EachPictureHasItsTimeAndTheFilmBeginsAnew()
    {
        var path = Path.Combine(DataFolder.Path, "clip.gif");
        File.WriteAllBytes(path, SmallFilm.Make((1, 20), (2, 50)));
        var player = new SceneObject("screen").Add<VideoPlayer>();
        (player.Url, player.Loops) = (path, true);
        var ends = 0;
        player.LoopPointReached += _ => ends++;
        player.PrepareCompleted += static p => p.Play();
        player.Prepare();
        host.StepUntil(() => player.IsPlaying);
        Assert.Equal(SmallFilm.Colors[1], player.Texture!.Pixels[0]);
        host.StepSeconds(0.3);
        Assert.Equal((SmallFilm.Colors[2], 0), (player.Texture.Pixels[0], ends));
        host.StepSeconds(0.5);
        Assert.Equal((SmallFilm.Colors[1], 1), (player.Texture.Pixels[0], ends));
        player.Stop();
        host.StepSeconds(1);
        Assert.Equal(1, ends);
    }

    [Fact]
    public void WhatIsNoFilmIsSaidToBeNone()
    {
        var whole = SmallFilm.Make((1, 20), (2, 50));
        foreach (var bytes in new[] { [], [1, 2, 3], whole[..20] })
        {
            var path = Path.Combine(DataFolder.Path, "clip.gif");
            File.WriteAllBytes(path, bytes);
            var player = new SceneObject("screen").Add<VideoPlayer>();
            var hasFailed = false;
            player.PrepareFailed += _ => hasFailed = true;
            player.Url = path;
            player.Prepare();
            host.StepUntil(() => hasFailed);
        }
    }
}
