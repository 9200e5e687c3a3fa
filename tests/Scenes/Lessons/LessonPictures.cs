/*
 * Lets a Newcomer play the lessons in a real window and captures the screen before each of his
 * turns. The class is itself the pair of hands that the Newcomer uses: waiting skips time on the
 * window's host, and the other gestures go to RealHands.
 */
using System.Numerics;
using Spirefold.Engine;
using Spirefold.Engine.Tests;

namespace Spirefold.Scenes;

/// <summary>The first minutes of a new player, as a row of pictures in "pictures" beside the test program: what he sees before each thing that he does.</summary>
public sealed class LessonPictures : IDisposable, INewHands
{
    private const string Title = "The first minutes";

    private static readonly string Folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "pictures")).FullName;

    private readonly WindowHost host;
    private readonly RealHands hands;
    private int count;

    public LessonPictures()
    {
        // Chosen before the window opens, and empty, so that the game begins with a new player.
        DataFolder.Use(Directory.CreateTempSubdirectory("lessons").FullName);
        host = new WindowHost(Title, 1280, 720);
        hands = new RealHands(host, Title);
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void TheFirstMinutes()
    {
        PlayedGame.Begin(() => host.Skip(1 / 60.0), hasLessons: true);
        var player = new Newcomer(this);
        Take();
        // The picture above counts too, so the limit of 60 leaves 59 turns.
        while (!LocalPlayerInfo.Instance.Blob.CompletedFTUEs.Contains("FTUEInitial7") && count < 60)
        {
            host.Skip(1.5);
            Take();
            player.Play();
        }
    }

    void INewHands.Wait(double seconds) => host.Skip(seconds);

    void INewHands.Press(Vector2 pixel)
    {
        hands.MoveTo(pixel);
        hands.Press();
    }

    void INewHands.Move(Vector2 pixel) => hands.MoveTo(pixel);

    void INewHands.Lift() => hands.Lift();

    void INewHands.Write(TextField field, string text)
    {
        // The click comes first so that the field is the one that gets the text.
        hands.Click(field.SceneObject);
        hands.Type(text);
    }

    private void Take() => Assert.True(host.Capture(Path.Combine(Folder, $"lesson-{count++:00}.png")));
}
