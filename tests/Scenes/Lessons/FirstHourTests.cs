using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>A new player learns the game with his own hands, on the real screens.</summary>
public sealed class FirstHourTests : IDisposable, INewHands
{
    private readonly HeadlessHost host = new();
    private readonly Newcomer player;

    public FirstHourTests() => player = new Newcomer(this);

    private static ISet<string> Learned => LocalPlayerInfo.Instance.Blob.CompletedFTUEs;

    public void Dispose() => host.Dispose();

    [Fact]
    public void EveryLessonRunsThrough()
    {
        var errors = new List<string>();
        using var notes = PlayedGame.NoteErrors(errors);
        PlayedGame.Begin(() => host.Step(), hasLessons: true);
        PlayUntil(static () => Learned.Contains("FTUEInitial7"), 240);
        Assert.Empty(errors);
    }

    void INewHands.Wait(double seconds) => host.StepSeconds(seconds);

    void INewHands.Press(Vector2 pixel) => host.Player.Press(pixel);

    void INewHands.Move(Vector2 pixel) => host.Player.Move(pixel);

    void INewHands.Lift() => host.Player.Lift();

    void INewHands.Write(TextField field, string text)
    {
        host.Player.Tap(field.SceneObject);
        host.Player.Type(text);
    }

    private void PlayUntil(Func<bool> isReached, double seconds)
    {
        for (var end = Clock.Game + seconds; !isReached();)
        {
            Assert.True(Clock.Game < end, $"Learned so far: {string.Join(", ", Learned)}. On top: {PlayedGame.Top}.");
            host.StepSeconds(1);
            player.Play();
        }
    }
}
