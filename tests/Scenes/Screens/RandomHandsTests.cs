using System.Numerics;
using Spirefold.Authoring.Screens;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>Opens, taps, drags, resizes and presses Escape without sense or patience.</summary>
public sealed class RandomHandsTests
{
    private static readonly int Actions = LongRuns.Choose(seconds: 1_500, full: 50_000);

    private readonly HeadlessHost host = new();
    private readonly Random random = new(5);
    private readonly List<string> errors = [];

    [Fact]
    public void NoScreenIsLeftBehindAndInputIsFree()
    {
        using var end = host;
        PlayedGame.Begin(() => host.Step());
        using var notes = PlayedGame.NoteErrors(errors);
        var shows = ScreenList.All.SelectMany(static s => s.Shows).ToArray();
        for (var i = 0; i < Actions; i++)
        {
            Act(shows);
            host.Step(random.Next(12));

            // What screens show here isn't always the player's; that the rules refuse it is right.
            errors.RemoveAll(static e => e.Contains($"[{typeof(ClientTransactionProcessor).FullName}]", StringComparison.Ordinal));
            Assert.True(errors.Count == 0, $"After {i} actions: {string.Join("\n", errors)}");
        }

        for (var i = 0; PlayedGame.Top is { } screen; i++)
        {
            Assert.True(i < 10_000, $"{screen.Name} doesn't close.");
            (screen as ModalController)?.Close();
            (screen as VisitController)?.TryExit();
            host.StepSeconds(0.5);
        }

        host.StepSeconds(1);
        Assert.Empty(errors);
        Assert.False(InputDisablerSystem.IsDisabled);
        Assert.Null(ToDoList.EnabledUI);
        Assert.Equal(DialogScrimSystem.State.NoDialogs, DialogScrimSystem.Instance.ScrimState.Value);
        Assert.Equal(0, UIRootViewModel.Instance!.TaskAssistantHides.Value);
        SceneObject?[] places = [UIContext.Instance.DialogRoot1, UIContext.Instance.DialogRoot2, UIContext.Instance.DialogRoot3];
        Assert.All(places, static place => Assert.Empty(place!.Transform.Children));
    }

    private void Act(Action[] shows)
    {
        var hands = host.Player;
        switch (PlayedGame.Top is null ? 0 : random.Next(20))
        {
            case 0:
                shows[random.Next(shows.Length)]();
                break;
            case < 9:
                TapSomeButton();
                break;
            case < 12:
                hands.Tap(Anywhere());
                break;
            case < 14:
                hands.Drag(Anywhere(), Anywhere(), random.Next(1, 6));
                break;
            case < 18:
                hands.Strike(Key.Escape);
                break;
            case 18:
                host.Resize(random.Next(400, 2000), random.Next(400, 2000));
                break;
            default:
                hands.Press(Anywhere());
                hands.Strike(Key.Escape);
                hands.Lift();
                break;
        }
    }

    private void TapSomeButton()
    {
        var buttons = (PlayedGame.Top?.EnabledUI ?? []).SelectMany(static part => part.SceneObject.GetAllBelow<IPointerClickHandler>()).OfType<Component>().ToArray();
        if (buttons.Length > 0)
        {
            host.Player.Tap(HeadlessInput.Find(buttons[random.Next(buttons.Length)].SceneObject));
        }
    }

    private Vector2 Anywhere() => new(random.Next(Screen.Width), random.Next(Screen.Height));
}
