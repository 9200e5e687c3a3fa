/*
 * Plays one ball at home and one at a neighbour's in a real window, saving a picture at each
 * stage. Both stories go through Drop, which opens a played city, closes what lies on top, shows
 * the game and then takes turns between skipping time and capturing. A capture that fails fails
 * the story.
 */
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>Drops a ball on each board, and leaves what is seen of it in "pictures" beside the test program: ./test --long Scenes DropPictures</summary>
[Trait("Needs", "Window")]
public sealed class DropPictures
{
    [Story]
    public void AtHome() => Drop("Pachinko", 0);

    [Story]
    public void AtTheNeighbours() => Drop("BasketballVisit", 1);

    private static void Drop(string game, long host)
    {
        var folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "pictures", $"drop-{game}")).FullName;
        using var city = new CityFolder(PlayedCity.Week4);
        DataFolder.Use(city.Path);
        using var window = new WindowHost("Drop", 1280, 720);
        PlayedGame.Begin(() => window.Run(1));
        PlayedGame.CloseAll(() => window.Run(30));
        MinigameController.Show(host, game);
        Wait(0.8f);
        Take("0-swings");
        var board = PlayedGame.Top!.EnabledUI!.First().SceneObject.Get<MinigamePachinko>()!;
        board.OnTap();
        // The board may still be swinging right after the tap, so two rounds are taken in any case
        // before that state can end the loop.
        for (var i = 1; board.GetState != MinigamePachinko.State.Swinging || i < 3; i++)
        {
            Wait(0.45f);
            Take($"{i:00}-{board.GetState}");
        }

        Wait(0.5f);
        Take("next");

        void Wait(float seconds) => window.Skip(seconds);

        void Take(string moment) => Assert.True(window.Capture(Path.Combine(folder, $"{moment}.png")));
    }
}
