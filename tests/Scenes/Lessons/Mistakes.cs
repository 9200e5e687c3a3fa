/*
 * Offers a list of named mistakes, each an action made of presses, moves, waits and keys on the
 * given hands. The actions look up the pointing hand, the tiles and the buttons when they run, so
 * one list serves for a whole game and across restarts. Most aim with Hand, FindPlace or
 * FindButtons and then act through Drag or Click. None of them checks what the game makes of it:
 * that is left to the caller.
 */
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>What people do wrong with a mouse and two keys, wherever the hand on the screen points.</summary>
internal sealed class Mistakes
{
    private readonly IHands hands;
    /// <summary>
    /// Counts on across calls, so that the two mistakes that press a button don't keep to the same
    /// one.
    /// </summary>
    private int nextButton;

    public Mistakes(IHands hands)
    {
        this.hands = hands;
        All =
        [
            ("drops it on grass", () => Carry(FindPlace(static t => Board.Empty.Contains(t) && Board.Land.IsUnlocked(t)))),
            ("presses a wrong button", PressSomeButton),
            ("presses Escape", () => hands.Strike(Key.Escape)),
            ("clicks instead of holding", () => Click(Hand)),
            ("drops it on another building", () => Carry(FindPlace(static t => Board.Buildings.Contains(t.index)))),
            ("waits for a minute", () => hands.Wait(60)),
            ("lets go on the way", () => Carry((Hand + Middle) / 2)),
            ("presses another button", PressSomeButton),
            ("drops it in the woods", () => Carry(FindPlace(static t => !Board.Land.IsUnlocked(t)))),
            ("presses Escape again and again", () => Repeat(3, () => hands.Strike(Key.Escape))),
            ("drags without holding", () => Drag(Hand, Middle, secondsToHold: 0)),
            ("pulls the city away", () => Repeat(3, () => Drag(Middle, Middle / 4, secondsToHold: 0))),
            ("drops it on a road", () => Carry(FindPlace(static t => Board.Get(t)?.ZoneType(ModelRoot.Instance.ProtoDB) == ZoneType.ROAD))),
            ("clicks fast", () => Repeat(6, () => Click(Hand))),
            ("takes the wrong one", TakeTheWrongOne),
            ("clicks beside it", () => Click(Middle + new Vector2(90, 60))),
            ("closes what is open", CloseSomething),
        ];
    }

    public (string Name, Action Make)[] All { get; }

    private static GameboardModel Board => GameboardModel.Instance;

    private static Vector2 Middle => new Vector2(Screen.Width, Screen.Height) / 2;

    /// <summary>What the player reaches for: what the hand shows, what he holds, or a house.</summary>
    private static Vector2 Hand => Eyes.KeepInWindow(Newcomer.FindHand() ?? (MergeHandleViewModel.activeHandle is { } held ? Eyes.At(held.Transform.Position) : FindPlace(static t => Board.Buildings.Contains(t.index))));

    /// <summary>The nearest such tile to the middle of the screen.</summary>
    private static Vector2 FindPlace(Func<TileCoordinates, bool> isMeant)
    {
        var focus = GameboardCameraSystem.Instance.FocusPoint.Value;
        // Looks at 13 by 13 tiles around the focus, nearest first by squared distance: (3, 4) with
        // 25 comes before (0, 6) with 36.
        var around = from x in Enumerable.Range(-6, 13)
                     from y in Enumerable.Range(-6, 13)
                     orderby (x * x) + (y * y)
                     select new TileCoordinates((int)focus.X + x, (int)focus.Y + y);
        // Without a fitting tile in the window the middle is used, so a gesture has a target in
        // any case.
        return around.Where(isMeant).Select(Eyes.At).Where(Eyes.IsInWindow).FirstOrDefault(Middle);
    }

    private static void Repeat(int times, Action action)
    {
        for (var i = 0; i < times; i++)
        {
            action();
        }
    }

    private void Carry(Vector2 to) => Drag(Hand, to, secondsToHold: 0.5);

    private void Drag(Vector2 from, Vector2 to, double secondsToHold)
    {
        hands.Press(from);
        // The hold decides what the gesture means: after half a second a building can be picked
        // up, while with none the drag pulls at the city.
        hands.Wait(secondsToHold);
        for (var i = 1; i <= 6; i++)
        {
            hands.Move(Vector2.Lerp(from, to, i / 6f));
        }

        hands.Wait(0.1);
        hands.Lift();
    }

    private void Click(Vector2 pixel)
    {
        hands.Press(pixel);
        hands.Lift();
    }

    private void PressSomeButton()
    {
        var buttons = FindButtons(static _ => true);
        // Without a button the remainder below would divide by zero, so then nothing is pressed.
        if (buttons.Length > 0)
        {
            Click(buttons[nextButton++ % buttons.Length]);
        }
    }

    /// <summary>
    /// All places are found before the first click, so a later click lands where its button was,
    /// even if an earlier one has closed the screen.
    /// </summary>
    private void CloseSomething() => Array.ForEach(FindButtons(static name => name.Contains("Close", StringComparison.OrdinalIgnoreCase) || name.Contains("Cancel", StringComparison.Ordinal)), Click);

    private void TakeTheWrongOne()
    {
        if (GameHelper.FindObjectByName("StorageCell_02") is { } cell)
        {
            // Where the lesson names the tiles that are allowed, the nearest of them in view is
            // taken; without such a list, an empty one.
            Drag(HeadlessInput.Find(cell), FindPlace(t => QuestHints.EnabledTiles?.Contains(t.index) ?? Board.Empty.Contains(t)), secondsToHold: 0.2);
        }
        else
        {
            // More than 80 pixels from where the hand points, so that it is another building than
            // the one meant.
            Drag(FindPlace(t => Board.Buildings.Contains(t.index) && Vector2.Distance(Eyes.At(t), Hand) > 80), Middle, secondsToHold: 0.5);
        }
    }

    private static Vector2[] FindButtons(Func<string, bool> isMeant) =>
    [
        .. Engine.Scenes.FindComponents<BasicButton>()
            .Where(b => b.SceneObject.ActiveInHierarchy && isMeant(b.SceneObject.Name))
            .Select(static b => HeadlessInput.Find(b.SceneObject))
            .Where(Eyes.IsInWindow),
    ];
}
