using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>The sign at the edge of the screen that leads to a balloon.</summary>
public sealed class BalloonTests
{
    /// <summary>Out over the sea the city can't be turned to it: then there is none.</summary>
    [Fact]
    public void WhoFollowsTheSignSeesTheBalloon()
    {
        using var folder = new CityFolder(PlayedCity.Hour1);
        using var host = new HeadlessHost(dataFolder: folder.Path);
        PlayedGame.Begin(() => host.Step());
        PlayedGame.CloseAll(() => host.StepSeconds(1));
        var (sign, camera) = (Engine.Scenes.FindComponents<BalloonCompassViewModel>().Single(), GameboardCameraSystem.Instance);
        var critters = GameboardModel.Instance.CritterSystem;
        SharedRandom.Seed(5);
        critters.SpawnHotAirBalloon(usePresetColors: false);
        var balloon = critters.View!.ActiveBalloon!;
        camera.Zoom.Value = 1;
        var (shown, hidden) = (0, 0);
        for (var i = 0; i < 10; i++)
        {
            camera.SetCameraFocus(new(-4, 0));
            host.StepSeconds(2);
            if (!sign.ShouldShowCompass)
            {
                hidden++;
                continue;
            }

            shown++;
            sign.OnClick();
            host.StepSeconds(1.5);
            var place = UIContext.Instance.CityCamera!.WorldToViewport(balloon.Transform.Position);
            Assert.True(place is { X: > 0 and < 1, Y: > 0 and < 1 }, $"{i}: {place}");

            // It stays where it was led, also when a tap stops it.
            var focus = camera.FocusPoint.Value;
            camera.Kill();
            host.StepSeconds(0.5);
            Assert.Equal(focus, camera.FocusPoint.Value);
        }

        Assert.True(shown > 0 && hidden > 0, $"{shown} {hidden}");

        // He taps it, it flies on, and the player is where he was.
        camera.SetCameraFocus(new(-4, 0));
        host.StepUntil(() => sign.ShouldShowCompass);
        var before = camera.FocusPoint.Value;
        sign.OnClick();
        host.StepSeconds(1.5);
        Assert.NotEqual(before, camera.FocusPoint.Value);
        var coins = LocalPlayerInfo.Instance.Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId).GetAmount();
        host.Player.Tap(Eyes.At(balloon.Transform.Position));
        host.StepSeconds(1.5);
        Assert.True(LocalPlayerInfo.Instance.Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId).GetAmount() > coins);
        balloon.SceneObject.Destroy();
        host.StepSeconds(1.5);
        Assert.Equal(before, camera.FocusPoint.Value);
    }
}
