using System.Numerics;
using Spirefold.Engine;
using Spirefold.Engine.Tests;

namespace Spirefold.Scenes;

/// <summary>A visit with the real mouse. ./test --long Scenes VisitStory leaves a picture of each step in "pictures" beside the test program.</summary>
[Trait("Needs", "Window")]
public sealed class VisitStory
{
    private const string Title = "Visit";

    [Story]
    public void ThereAndBack()
    {
        var pictures = new PictureBook("visit");
        using var folder = new CityFolder(PlayedCity.Day4);
        DataFolder.Use(folder.Path);
        using var host = new WindowHost(Title, 1280, 720);
        var hands = new RealHands(host, Title);
        PlayedGame.Begin(() => host.Run(1));
        PlayedGame.CloseAll(() => host.Skip(0.7));
        ModelRoot.Instance.TransactionProcessor.CommitAsync(new ChangePlayerName("Ada", "en")).LogExceptions();
        Clock.MaxDelta = 1 / 60f;
        FeatureMonitoringSystem.Instance.Features.Add(ProtoFeature.Visits);
        Wait(1);
        Take("home");

        hands.Click(Eyes.Find("VisitButton").Transform.Children[0].SceneObject);
        Wait(0.15);
        Take("clouds-close");
        Wait(0.7);
        Take("loading");
        WaitUntil(static () => ToDoList.Controller is VisitController { EnabledUI: null });
        Wait(0.25);
        Take("clouds-open");
        Wait(1.5);
        Take("arrived");

        var heart = HeadlessInput.Find(Eyes.Find("VisitHeart"));
        var house = GameboardModel.Instance.Buildings.Select(static i => new TileCoordinates(i)).Where(static t => Eyes.PointOn(t) is { } p && Vector2.Distance(p, new Vector2(430, 330)) < 160).First();
        hands.MoveTo(heart);
        hands.Press();
        for (var i = 1; i <= 6; i++)
        {
            hands.MoveTo(Vector2.Lerp(heart, Eyes.PointOn(house)!.Value, i / 6f));
        }

        Wait(0.4);
        Take("heart-in-hand");
        hands.Lift();
        Wait(0.2);
        Take("heart-given");
        Wait(1.2);
        Take("heart-stays");

        hands.Click(GuitarPick.All.First(static pin => pin.SceneObject.GetBelow<MinigameGuitarPickViewModel>() is not null).Content!);
        Wait(1.2);
        Assert.IsType<MinigameController>(PlayedGame.Top);
        Take("game");
        hands.Strike("Escape");
        Wait(1);
        Take("guest-again");
        hands.Click(Eyes.Find("VisitHome"));
        Wait(0.8);
        Take("going-home");
        WaitUntil(static () => ToDoList.Controller is null);
        Wait(1);
        Take("home-again");

        void Wait(double seconds) => host.Skip(seconds);
        void Take(string name) => pictures.Take(host, name);
        void WaitUntil(Func<bool> hasCome) => PlayedGame.WaitUntil(host, hasCome);
    }
}
