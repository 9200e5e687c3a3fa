/*
 * Plays the game in a real window through RealHands and keeps pictures of chosen moments. A test
 * first makes its PictureBook, puts a saved city into the temporary folder if it wants one, calls
 * Open to build host and hands, and only then lets PlayedGame.Begin start the game. After that the
 * helpers repeat one pattern: act with hands, let the game run with Wait, and Take a picture. The
 * steps depend on each other, since a click looks for what the click before has brought up.
 */
using System.Numerics;
using Spirefold.Engine;
using Spirefold.Engine.Tests;

namespace Spirefold.Scenes;

/// <summary>
/// The game from its start to a city of four weeks, and all that there is to do beside building, played with the real mouse.
/// ./test --long Scenes Storyboard leaves some seventy pictures of it in "pictures" beside the test program.
/// </summary>
[Trait("Needs", "Window")]
public sealed class Storyboard : IDisposable
{
    /// <summary>
    /// Given both to the window and to the hands, so the two must agree.
    /// </summary>
    private const string Title = "Storyboard";

    private readonly DirectoryInfo data = Directory.CreateTempSubdirectory("storyboard-");
    /// <summary>
    /// Null until Open, as are the hands. Nothing may wait, click or take a picture before that.
    /// </summary>
    private WindowHost host = null!;
    private RealHands hands = null!;
    private PictureBook pictures = null!;
    /// <summary>
    /// Filled by the SendCode callback in TheFreeEvening and typed back from here.
    /// </summary>
    private string sentCode = "";

    private static GameboardModel Board => GameboardModel.Instance;

    public void Dispose()
    {
        // After TheFirstMonth this host has been disposed by Close already, so WindowHost must
        // bear a second call. The folder is there to delete because Close creates it anew.
        host.Dispose();
        data.Delete(recursive: true);
    }

    /// <summary>One picture before each thing that the player learns to do.</summary>
    [Fact]
    public void TheFirstMinutes()
    {
        pictures = new PictureBook("first-minutes");
        Open();
        var frames = 0;
        PlayedGame.Begin(
            () =>
            {
                host.Run(1);
                // Equality, not "at least", gives one picture only. A start of fewer than forty
                // frames gives none.
                if (++frames == 40)
                {
                    Take("start");
                }
            },
            hasLessons: true);

        // Each picture takes a while. What moves in them waits for that.
        Clock.MaxDelta = 1 / 60f;
        var player = new Newcomer(new MouseHands(host, hands));
        // Fetched once but asked on each round, so it must be the live collection of the save and
        // not a copy.
        var learned = LocalPlayerInfo.Instance.Blob.CompletedFTUEs;
        // One step may need several pictures: with no screen, with a screen open, and with a piece
        // in hand are three different keys. The same key again is skipped, however long the player
        // takes.
        var seen = new HashSet<(ProtoAction Step, GameController? Screen, bool IsHolding)>();
        // The limit counts game seconds from here and isn't renewed when a lesson is learned.
        for (var end = Clock.Game + 600; !learned.Contains("FTUEInitial7");)
        {
            Assert.True(Clock.Game < end, $"After ten minutes the player has learned {string.Join(", ", learned)}.");
            Wait(1.4f);
            if (ToDoList.OuterController is FTUEController { CurrentStep: { } step, Data: var lesson } && seen.Add((step, ToDoList.Controller, MergeHandleViewModel.activeHandle is not null)))
            {
                Take(lesson.id);
            }

            player.Play();
        }

        Wait(3);
        Take("left-alone");
        // The list of lessons doesn't tell what stands on the board, so a home other than the
        // first must be there too, for example BuildingHomeBasic_2.
        Assert.Contains(Board.Buildings, static i => Board.Get(i)!.Id is { } id && id.StartsWith("BuildingHomeBasic_", StringComparison.Ordinal) && id != "BuildingHomeBasic_1");
    }

    [Fact]
    public void TheFirstMonth()
    {
        pictures = new PictureBook("first-month");
        // One road is enough for the whole month. The first city with room for it gets it.
        var isRoadDrawn = false;
        foreach (var city in PlayedCity.Names)
        {
            // Must come before Open and Begin, as the game starts from what lies in the folder.
            // The hours of absence are what the "back-again" picture is about.
            PlayedCity.PutInto(data.FullName, city, leftAt: DateTimeOffset.UtcNow.AddHours(-9));
            Open();
            PlayedGame.Begin(() => host.Run(1));
            Wait(2);
            Take($"{city}-back-again");
            PlayedGame.CloseAll(() => Wait(0.7f));
            Wait(2);
            Take(city);
            GameboardCameraSystem.Instance.Zoom.Value = 0.25f;
            Wait(1);
            Take($"{city}-far");
            // Without any room FirstOrDefault gives a default value, which the pattern turns away,
            // and a later city gets its turn.
            if (!isRoadDrawn && RoadHands.FindRooms(2).FirstOrDefault() is { Free: not null } room)
            {
                isRoadDrawn = true;
                DrawARoad(room.Road, room.Free);
            }

            if (city == PlayedCity.Hour1)
            {
                ShowBuilding();
            }
            else if (city == PlayedCity.Day4)
            {
                ShowScreens();
            }

            Close();
        }
    }

    /// <summary>The store, the season, the neighbours, games, a visit, and the way to another computer.</summary>
    [Story]
    public void TheFreeEvening()
    {
        pictures = new PictureBook("free-evening");
        PlayedCity.PutInto(data.FullName, PlayedCity.Week4, leftAt: DateTimeOffset.UtcNow.AddHours(-20));
        Open();
        PlayedGame.Begin(() => host.Run(1));
        PlayedGame.CloseAll(() => Wait(0.7f));
        // Keeps the code in the test instead of sending it. It must be in place before "It is
        // right" is clicked, because sentCode is typed right after.
        LocalHome.Instance.Services.SendCode = (_, code) => sentCode = code;
        Clock.MaxDelta = 1 / 60f;
        Wait(2);
        Take("city");

        Look("StoreButton", "store");
        Look("OpenGift", "crate");
        Look("NextCard", "card");
        Leave();
        Look("BattlePassHud", "season");
        Leave();
        Look("TeamButton", "contest");
        Look("Games", "games");
        Leave();
        PlayGame("game");
        Take("won");
        Leave();

        Look("SettingsButton", "settings");
        ClickOn("Account", "account");
        ClickOn("Keep this one", "address");
        WriteInto("ada@example.com");
        ClickOn("Go on", "address-again");
        ClickOn("It is right", "code");
        WriteInto(sentCode);
        Take("code-typed");
        ClickOn("That's it", "safe");
        Leave();

        // As the player of a large city sees it.
        GameboardCameraSystem.Instance.Zoom.Value = 0.25f;
        hands.Click(Eyes.Find("VisitButton").Transform.Children[0].SceneObject);
        Wait(0.5f);
        Take("clouds");
        // The clouds were taken half a second after the click, on the way. The visit has arrived
        // when its controller is in charge and has no UI enabled any more.
        WaitUntil(static () => ToDoList.Controller is VisitController { EnabledUI: null });
        Wait(2);
        Take("neighbour");
        PlayGame("neighbours-game");
        hands.Click(Eyes.Find("VisitHome"));
        // The prize of a neighbour's game is shown only after the way home, unlike that of the
        // game at home.
        WaitUntil(static () => PlayedGame.Top is CollectMinigameDialogControllerVisit);
        Wait(1);
        Take("won-there");
        Leave();
        Take("home-again");
    }

    private void Look(string button, string name)
    {
        hands.Click(Eyes.Find(button));
        Wait(1.8f);
        Take(name);
    }

    /// <param name="words">On the button.</param>
    private void ClickOn(string words, string name)
    {
        // Goes by the exact text of a label, where Look goes by the object's name. Of several
        // active labels the last is taken, and Last throws if there is none.
        hands.Click(Engine.Scenes.FindComponents<Label>().Last(l => l.Text == words && l.SceneObject.ActiveInHierarchy).SceneObject);
        Wait(1.5f);
        Take(name);
    }

    private void WriteInto(string text)
    {
        // The click comes first so that the field has the focus when the keys arrive.
        hands.Click(Engine.Scenes.FindComponents<TextField>().Last(static f => f.SceneObject.ActiveInHierarchy).SceneObject);
        hands.Type(text);
        Wait(0.5f);
    }

    private void Leave()
    {
        // Closing one screen may uncover another, so Escape is struck until no modal one is on
        // top. Screens that don't yield to Escape can't be left this way.
        while (PlayedGame.Top is ModalController)
        {
            hands.Strike("Escape");
            Wait(1.5f);
        }
    }

    /// <summary>From the pin over the building to the last ball.</summary>
    private void PlayGame(string name)
    {
        var pin = GuitarPick.All.First(static pin => pin.SceneObject.GetBelow<MinigameGuitarPickViewModel>() is not null);
        var place = pin.Follow!.Transform.Position;
        // The ground lies in X and Z, and the height in Y is dropped. The pin must be in view
        // before it can be clicked.
        GameboardCameraSystem.Instance.SetCameraFocus(new Vector2(place.X, place.Z));
        Wait(1);
        Take($"{name}-waits");
        hands.Click(pin.Content!);
        Wait(1.5f);
        // Either way one picture gets the plain name: ClickOn takes it after "Play", or the other
        // branch does if the game has begun at once.
        if (PlayedGame.Top is not MinigameController)
        {
            // At home the building tells more.
            Take($"{name}-building");
            ClickOn("Play", name);
        }
        else
        {
            Take(name);
        }
        for (var ball = 0; PlayedGame.Top is MinigameController; ball++)
        {
            // Half the width of the window that Open makes, so a change of its size must be
            // followed here. The loop ends when the game itself leaves the top.
            hands.Click(new Vector2(640, 300));
            Wait(1.2f);
            if (ball == 0)
            {
                Take($"{name}-ball");
            }
        }

        Wait(1);
    }

    private void WaitUntil(Func<bool> hasCome) => PlayedGame.WaitUntil(host, hasCome);

    private void ShowScreens()
    {
        GameboardCameraSystem.Instance.Zoom.Value = 0.7f;
        // Only the first schedule is shown. With the currency EPYellow its button would be
        // "ProjectEPYellow".
        string[] buttons = [.. Authoring.Projects.Schedules.Take(1).Select(static s => $"Project{s.Currency}"), "CityScore", "SettingsButton"];
        foreach (var button in buttons)
        {
            hands.Click(Eyes.Find(button));
            Wait(1.2f);
            Assert.NotNull(PlayedGame.Top);
            Take(button);
            PlayedGame.CloseAll(() => Wait(0.7f));
        }

        var inspected = 0;
        // The kind is the part before the first underscore, so BuildingHomeBasic_1 and
        // BuildingHomeBasic_2 count as one. Filtering by view first lets a kind be shown by any of
        // its buildings that is in view.
        foreach (var kind in Board.Buildings.Select(static i => new TileCoordinates(i)).Where(IsInView).DistinctBy(static t => Board.Get(t)!.Id!.Split('_')[0]).Take(4))
        {
            hands.Click(Eyes.At(kind));
            Wait(1.5f);

            // A tower, a car or a bubble may stand before it.
            if (PlayedGame.Top is not null)
            {
                inspected++;
                Take($"inspected-{Board.Get(kind)!.Id}");
                PlayedGame.CloseAll(() => Wait(1));
            }
        }

        // Single clicks may miss, but not all of them.
        Assert.NotEqual(0, inspected);
    }

    private void ShowBuilding()
    {
        GameboardCameraSystem.Instance.Zoom.Value = 0.7f;
        hands.Click(Eyes.Find("BuildButton"));
        Wait(1);
        Take("storage");
        hands.Strike("Escape");
        Wait(1);

        var homes = Board.GetTilesByType(ZoneType.HOME).Where(i => CanPayFor(Board.Get(i)!.Id!)).Select(static i => new TileCoordinates(i)).ToArray();
        // The nearest two homes of the same id, so that both fit into view. Squared distance gives
        // the same order as distance: 1 for neighbours, 25 for tiles 3 and 4 apart. MinBy throws
        // if no pair exists.
        var (held, other) = homes
            .SelectMany(one => homes.Where(two => two != one && Board.Get(two)!.Id == Board.Get(one)!.Id).Select(two => (one, two)))
            .MinBy(static pair => (pair.two - pair.one).sqrMagnitude);
        GameboardCameraSystem.Instance.SetCameraFocus(new Vector2(held.x, held.y));
        Wait(1);
        hands.MoveTo(Eyes.At(held));
        hands.Press();
        Wait(0.5f);
        Take("lifted");
        // A stop at 60 percent of the way makes this a drag across the board and not one leap.
        hands.MoveTo(Vector2.Lerp(Eyes.At(held), Eyes.At(other), 0.6f));
        hands.MoveTo(Eyes.At(other));
        Wait(0.7f);
        Take("over-its-like");
        hands.Lift();
        Wait(0.4f);
        Take("merging");
        Wait(1.5f);
        Take("merged");
        hands.Strike("Escape");
        Wait(1);
    }

    private void DrawARoad(TileCoordinates road, TileCoordinates[] free)
    {
        GameboardCameraSystem.Instance.Zoom.Value = 0.7f;
        hands.Click(Eyes.Find("RoadButton"));
        Wait(1);
        // The camera must rest before Eyes.At is asked, since the points on the screen depend on
        // it.
        GameboardCameraSystem.Instance.SetCameraFocus(new Vector2(road.x, road.y));
        Wait(1);
        hands.MoveTo(Eyes.At(road));
        hands.Press();
        // The button stays down from the existing road over each free tile, and RoadAccept then
        // confirms the whole stroke.
        Array.ForEach(free, tile => hands.MoveTo(Eyes.At(tile)));
        hands.Lift();
        Wait(1);
        Take("roads");
        hands.Click(Eyes.Find("RoadAccept"));
        Wait(1.5f);
    }

    /// <summary>
    /// Coins that just cover the cost are enough.
    /// </summary>
    private static bool CanPayFor(string merged) =>
        MergeTiles.GetMergeCost(ModelRoot.Instance.ProtoDB, LocalPlayerInfo.Instance.Blob, merged, 2) <= Board.GetWalletCurrency(PlayerBlob.CurrencyCoinId).GetAmount();

    /// <summary>
    /// On a screen of 1280 by 720 the point must lie between 256 and 1024 across and between 180
    /// and 540 down, which keeps clicks away from the edges.
    /// </summary>
    private static bool IsInView(TileCoordinates tile) =>
        Eyes.At(tile) is var point && Math.Abs(point.X - (Screen.Width / 2)) < Screen.Width * 0.3f && Math.Abs(point.Y - (Screen.Height / 2)) < Screen.Height * 0.25f;

    private void Open()
    {
        // Named before the host exists, so that the game finds this folder when it starts.
        DataFolder.Use(data.FullName);
        host = new WindowHost(Title, 1280, 720);
        hands = new RealHands(host, Title);
    }

    private void Close()
    {
        // The game goes first, then its files. The empty folder keeps one city's save from
        // reaching the next.
        host.Dispose();
        data.Delete(recursive: true);
        data.Create();
    }

    private void Wait(float seconds) => host.Skip(seconds);

    private void Take(string name) => pictures.Take(host, name);
}
