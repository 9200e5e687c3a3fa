using System.Numerics;
using Spirefold.Authoring.Screens;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>Balloons, and the sign at the edge of the screen that leads to them.</summary>
public sealed class BalloonTests
{
    /// <summary>Out over the sea the city can't be turned to it: then there is none.</summary>
    [Fact]
    public void WhoFollowsTheSignSeesTheBalloon()
    {
        using var host = PlayedGame.Open(PlayedCity.Hour1);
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

        // Nor does it lie over what a planning player reads.
        camera.SetCameraFocus(new(-4, 0));
        host.StepUntil(() => sign.ShouldShowCompass);
        BuildAllController.Show();
        host.StepSeconds(1);
        Assert.False(sign.ShouldShowCompass);
    }

    [Fact]
    public void TheCounterNeverTakesBackItsCoinsNorThoseOfTheStreets()
    {
        using var host = PlayedGame.Open(PlayedCity.Day4);
        host.StepSeconds(10);
        var critters = GameboardModel.Instance.CritterSystem;
        critters.SpawnHotAirBalloon(usePresetColors: false);
        var balloon = critters.View!.ActiveBalloon!;
        var counter = GameboardModel.Instance.GetWalletCurrency(PlayerBlob.CurrencyCoinId);
        var shown = counter.GetAmount();
        for (var tap = 0; tap < balloon.ProtoData.NumTaps; tap++)
        {
            balloon.OnPointerClick(new PointerEvent(0));
            for (var i = 0; i < 180; i++)
            {
                host.Step();
                Assert.True(counter.GetAmount() >= shown, $"{shown} became {counter.GetAmount()}.");
                shown = counter.GetAmount();
            }
        }
    }

    /// <summary>The city moves by itself only while the player still means the balloon.</summary>
    [Fact]
    public void WhoCatchesTheBalloonIsTakenBackUnlessHeTurnsToSomethingElse()
    {
        using var host = PlayedGame.Open(PlayedCity.Hour1);
        var (sign, camera) = (Engine.Scenes.FindComponents<BalloonCompassViewModel>().Single(), GameboardCameraSystem.Instance);
        var critters = GameboardModel.Instance.CritterSystem;
        var (before, there) = (default(Vector2), default(Vector2));

        var balloon = Follow();
        var coins = LocalPlayerInfo.Instance.Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId).GetAmount();
        Catch();
        Assert.True(LocalPlayerInfo.Instance.Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId).GetAmount() > coins);
        host.StepSeconds(1.2);
        Assert.Equal(before, camera.FocusPoint.Value);

        // His hand is on its way when the balloon bursts.
        balloon = Follow();
        Catch();
        host.Player.Scroll(new Vector2(Screen.Width * 0.9f, Screen.Height * 0.2f), notches: 0);
        host.StepSeconds(5);
        Assert.Equal(there, camera.FocusPoint.Value);

        // It flies on without him, over woods.
        Miss();
        Assert.Equal(before, camera.FocusPoint.Value);

        // Where his town is, he may have begun something.
        var street = new TileCoordinates((int)there.X, (int)there.Y).index;
        host.Run(() => Gift.Give(() => GameboardModel.Instance.City.Value!.TileDict[street] = new TileData(RoadHands.Road, street)));
        Miss();
        Assert.Equal(there, camera.FocusPoint.Value);

        void Miss()
        {
            balloon = Follow();
            host.StepUntil(() => sign.ShouldShowCompass || balloon.IsDestroyed);
            host.StepSeconds(5);
        }

        HotAirBalloon Follow()
        {
            critters.ClearAllCritters();
            host.Step(2);
            SharedRandom.Seed(5);
            critters.SpawnHotAirBalloon(usePresetColors: false);
            camera.SetCameraFocus(new(-4, 0));
            host.StepUntil(() => sign.ShouldShowCompass);
            before = camera.FocusPoint.Value;
            sign.OnClick();
            host.StepSeconds(1.5);
            there = camera.FocusPoint.Value;
            Assert.NotEqual(before, there);
            return critters.View!.ActiveBalloon!;
        }

        void Catch()
        {
            for (var i = 0; i < balloon.ProtoData.NumTaps; i++)
            {
                host.StepSeconds(0.6);
                host.Player.Tap(Eyes.At(balloon.Transform.Position + (Vector3.UnitY / 2)));
            }
        }
    }
}
