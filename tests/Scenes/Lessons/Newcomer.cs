using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>A new player, who knows nothing of the lessons: does what a hand shows, and when there is none, what looks like fun.</summary>
internal sealed class Newcomer
{
    public const string CityName = "Newhaven";

    /// <summary>Pins that ask to be tapped.</summary>
    private static readonly string[] Gifts = ["UnlockGuitarPick", "BuildingCollectGuitarPick", "CritterGuitarPick", "LevelUpGuitarPick", GamePin];

    private const string GamePin = "MinigameGuitarPick";

    private const int MostDrags = 15;
    private const int MostTries = 5;

    /// <summary>In tiles. What is farther away isn't seen at once.</summary>
    private const float Reach = 7;

    private readonly IHands hands;
    private readonly Func<bool>[] habits;

    /// <summary>What doesn't go down after some tries is left.</summary>
    private (MergeHandleViewModel? Handle, int Tries) held;

    /// <summary>What is in the storage waits for more land.</summary>
    private bool hasNoRoom;

    public Newcomer(IHands hands)
    {
        this.hands = hands;
        habits = [FollowHand, BuildProject, OpenCrate, TakeReward, PlayGame, BeGuest, Answer, PlaceWhatIsHeld, TakeGift, GoOut, Merge, OpenStorage, TapCar, GoBack];
    }

    private static GameboardModel Board => GameboardModel.Instance;

    private static bool HasFreeCrate => FindShown<StorePanelViewModel>()?.EntriesDeals.Any(static d => d.StoreEntry.CostFree) == true;

    private static Vector2 Middle => new Vector2(Screen.Width, Screen.Height) / 2;

    /// <summary>One thing, with the hands. False when there is nothing to do but to look.</summary>
    public bool Play() => habits.Any(static habit => habit());

    /// <summary>Takes a building to another. False when he can't see both.</summary>
    public bool Carry(TileCoordinates from, TileCoordinates to)
    {
        if (!LookAt(() => new Vector3(from.x + to.x + 1, 0, from.y + to.y + 1) / 2) || !IsInView(Eyes.At(from)) || !IsInView(Eyes.At(to)) || Eyes.PointOn(from) is not { } grip)
        {
            return false;
        }

        var way = grip - Eyes.At(from);
        return Drag(grip, () => Eyes.At(to) + way);
    }

    /// <summary>Where the hand on the screen begins; null when there is none.</summary>
    public static Vector2? FindHand() => FindGesture() is { } gesture ? OnScreen(gesture.Actions[0]) : FindPointer();

    /// <summary>Does once what the hand on the screen does.</summary>
    private bool FollowHand()
    {
        if (ToDoList.OuterController is DialogController)
        {
            // A question comes first.
            return false;
        }

        if (FindGesture() is { } gesture)
        {
            var (first, last) = (gesture.Actions[0], gesture.Actions[^1]);
            return gesture.Actions.Select(FindPlace).OfType<Vector3>().All(p => Eyes.IsInWindow(Eyes.At(p)) || LookAt(() => p))
                && Drag(OnScreen(first)!.Value, () => OnScreen(last) ?? Middle);
        }

        return FindPointer() is { } pixel && Eyes.IsInWindow(pixel) && Tap(pixel);
    }

    private static QuestHint? FindGesture() => FindShown<QuestHint>(static g => g.Transform.LocalScale != Vector3.Zero && g.Cursor is not { Active: false } && g.Actions.All(static a => OnScreen(a) is not null));

    private static Vector2? FindPointer()
    {
        if (FindShown<LessonPointer>(static p => p.SceneObject.IsCalled("HintFinger") && p.Transform.LocalScale != Vector3.Zero) is not { } pointer)
        {
            return null;
        }

        var point = UIContext.Instance.UICamera!.WorldToScreen(pointer.Transform.Position);
        return new Vector2(point.X, point.Y);
    }

    /// <summary>What is free is taken; then he leaves the store.</summary>
    private bool OpenCrate() => ToDoList.Controller switch
    {
        GrantResultController => Tap(FindButton("NextCard")),
        StorePanelController => Tap(FindButton("OpenGift") ?? (HasFreeCrate ? null : FindButton("close"))),
        _ => false,
    };

    /// <summary>Whatever is ready in the season.</summary>
    private bool TakeReward() => ToDoList.Controller is BattlePassDialogController
        && (Tap(FindSeen<BattlePassTaskViewModel>(static t => t is { IsReady: true, IsCollected: false })) || Tap(FindSeen<BattlePassTierRewardViewModel>(static r => r.IsCollectable)));

    /// <summary>Ball after ball.</summary>
    private bool PlayGame() => ToDoList.Controller switch
    {
        MinigameController => Tap(Middle),
        BuildingInspectController => Tap(FindSeen<Label>(static l => l.Text == "Play")),
        _ => false,
    };

    /// <summary>At a neighbour's he plays, if he can, and goes home.</summary>
    private bool BeGuest() => ToDoList.Controller is VisitController visit && (visit.EnabledUI is not null || TapPin(GamePin) || Tap(FindButton("VisitHome")));

    /// <summary>To where something waits for him, now and then.</summary>
    private bool GoOut() => ToDoList.Controller is null && SharedRandom.Int(0, 5) == 0
        && (FindShown<BattlePassHudViewModel>()?.HasBadge == true ? Tap(FindButton("BattlePassHud"))
            : FindShown<NpcCityAvailableViewModel>()?.HasMinigameAvailable == true && Tap(FindButton("Visit")));

    /// <summary>A card is answered by its last button.</summary>
    private bool Answer()
    {
        if (FindShown<InspectCitizenActionCell>() is { } offer)
        {
            return Tap(offer.SceneObject.GetBelow<BasicButton>()?.SceneObject);
        }

        var screen = ToDoList.OuterController as DialogController ?? ToDoList.Controller;
        if (screen is not DialogController || screen.EnabledUI?.FirstOrDefault()?.SceneObject is not { } card)
        {
            return false;
        }

        if (card.GetBelow<TextField>() is { Text: not CityName } field)
        {
            hands.Write(field, CityName);
        }

        // Asked whether he means what he did, he does: that is the first of two.
        return card.GetAllBelow<BasicButton>() is [var first, ..] buttons && Tap((screen is ConfirmController ? first : buttons[^1]).SceneObject);
    }

    /// <summary>A card on the HUD says when there are enough points. While he is told something he listens first.</summary>
    private bool BuildProject()
    {
        if (ToDoList.Controller is EnhancementDialogController)
        {
            return Tap(FindButton("CompleteProject") ?? FindButton("close"));
        }

        return PlayedGame.Top is null
            && ModelRoot.Instance.ProjectMonitoringSystem.Projects.Values.FirstOrDefault(static p => p.State == ProjectMonitoringSystem.ProjectScheduleState.COMPLETE) is { } ready
            && Tap(GameHelper.FindObjectByName($"Project{ready.Schedule.Currency}"));
    }

    private bool TakeGift()
    {
        // What can't be had now doesn't keep him from the rest.
        if (SharedRandom.Int(0, 2) == 0 || ToDoList.Controller is not null || !TapPin(Gifts))
        {
            return false;
        }

        hasNoRoom = false;
        return true;
    }

    /// <summary>Any of them: a hero's new level stays until he has watched it for a while.</summary>
    private bool TapPin(params string[] names) =>
        GuitarPick.All.Where(p => p.Content is { ActiveInHierarchy: true } && names.Any(name => p.Control!.IsCalled(name))).OrderBy(static _ => SharedRandom.Int(0, int.MaxValue)).FirstOrDefault()
            is { Follow: { } place } pin && TapInCity(place, pin.Content);

    private bool PlaceWhatIsHeld()
    {
        if (ToDoList.Controller is not MergeController)
        {
            return false;
        }

        held = (MergeHandleViewModel.activeHandle, held.Handle == MergeHandleViewModel.activeHandle ? held.Tries + 1 : 0);
        if (held.Tries > MostTries)
        {
            (held, hasNoRoom) = (default, true);
            hands.Strike(Key.Escape);
            return true;
        }

        if (held.Handle is { IsResting: false })
        {
            return true;
        }

        var isHolding = held.Handle is not null;
        var next = GameHelper.FindObjectByName(isHolding ? PlaceFromStorage.AcceptButton : hasNoRoom ? "TrayClose" : "StorageCell_01");
        hasNoRoom |= isHolding && next is null && BuildModeModel.Instance.BuildMode.Value == BuildModeModel.BuildModeType.STORAGE;
        next ??= GameHelper.FindObjectByName(isHolding ? "Cancel" : "TrayClose");
        return next is not null && (held.Handle is { } building ? TapInCity(building.SceneObject, next) : Tap(next));
    }

    private bool OpenStorage() =>
        !hasNoRoom && LocalPlayerInfo.Instance.Blob.BuildingStorage.GetEntryCount() > 0 && ToDoList.Controller is null && Tap(GameHelper.FindObjectByName("BuildButton"));

    /// <summary>The dearest that can be paid, of those that stand near each other.</summary>
    private bool Merge()
    {
        if (ToDoList.Controller is not null)
        {
            return false;
        }

        var (blob, database) = (LocalPlayerInfo.Instance.Blob, ModelRoot.Instance.ProtoDB);
        var coins = Board.GetWalletCurrency("Coin").GetAmount();
        var pairs = from kind in Board.FindMergeableBuildings(long.MaxValue).Select(static i => new TileCoordinates(i)).GroupBy(static t => Board.Get(t)!.Id!)
                    let cost = MergeTiles.GetMergeCost(database, blob, kind.Key, 2)
                    where cost <= coins
                    orderby cost descending
                    from pair in (from a in kind from b in kind where a != b orderby (a - b).sqrMagnitude select (From: a, To: b)).Take(6)
                    select pair;
        return pairs.Any(p => Carry(p.From, p.To));
    }

    /// <summary>The next one, wherever it is.</summary>
    private bool TapCar() => ToDoList.Controller is null
        && Engine.Scenes.FindComponents<CarViewModel>().Where(static c => c.SceneObject.ActiveInHierarchy && c.CanTap).MinBy(static c => Vector2.Distance(HeadlessInput.Find(c.SceneObject), Middle)) is { } car
        && TapInCity(car.SceneObject);

    /// <summary>Out of a screen that he didn't mean to open.</summary>
    private bool GoBack()
    {
        if (ToDoList.Controller is null or MergeController)
        {
            return false;
        }

        hands.Strike(Key.Escape);
        return true;
    }

    private static T? FindShown<T>(Func<T, bool>? isMeant = null)
        where T : Component => Engine.Scenes.FindComponents<T>().FirstOrDefault(c => c.SceneObject.ActiveInHierarchy && isMeant?.Invoke(c) != false);

    private static SceneObject? FindSeen<T>(Func<T, bool> isMeant)
        where T : Component => FindShown<T>(c => isMeant(c) && Eyes.IsInWindow(HeadlessInput.Find(c.SceneObject)))?.SceneObject;

    private static SceneObject? FindButton(string name) => FindSeen<BasicButton>(b => b.SceneObject.IsCalled(name));

    // Where neither counters nor buttons lie.
    private static bool IsInView(Vector2 pixel) => Vector2.Abs((pixel - Middle) / (2 * Middle)) is { X: < 0.45f, Y: < 0.3f };

    /// <summary>Where in the city a hand points; null when that is a part of the screen.</summary>
    private static Vector3? FindPlace(QuestHintAction waypoint)
    {
        if (!string.IsNullOrEmpty(waypoint.UISceneObjectName))
        {
            return null;
        }

        if (waypoint.TargetTransform is { IsDestroyed: false } moving)
        {
            return moving.Position + new Vector3(0, 0.1f, 0);
        }

        var named = ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoNamedCoordinate>(waypoint.SpecialCoord ?? "")?.TileCoordinate;
        var place = new Vector3(waypoint.X + (named?.X ?? 0) + 0.5f, waypoint.Y, waypoint.Z + (named?.Z ?? 0) + 0.5f);

        // A building that he has put down elsewhere is shown there.
        return MergeHandleViewModel.activeHandle is { } handle && handle.Origin == place.ToTileCoordinates().index
            ? new Vector3(handle.TargetCoord.x + 0.5f, waypoint.Y, handle.TargetCoord.y + 0.5f)
            : place;
    }

    private static Vector2? OnScreen(QuestHintAction waypoint) =>
        FindPlace(waypoint) is { } place ? Eyes.At(place)
        : GameHelper.FindObjectByName(waypoint.UISceneObjectName!) is { } element ? HeadlessInput.Find(element)
        : null;

    private bool Tap(SceneObject? target) => target is not null && Tap(HeadlessInput.Find(target));

    private bool Tap(Vector2 pixel)
    {
        hands.Press(pixel);
        hands.Lift();
        return true;
    }

    /// <param name="place">Over which it is, in the city.</param>
    /// <param name="target">What is tapped.</param>
    private bool TapInCity(SceneObject place, SceneObject? target = null) => LookAt(() => place.Transform.Position) && Tap(target ?? place);

    /// <summary>Drags the city until a place is well in view. False when it doesn't come.</summary>
    private bool LookAt(Func<Vector3> place)
    {
        for (var i = 0; i < MostDrags; i++)
        {
            var focus = GameboardCameraSystem.Instance.FocusPoint.Value;
            var here = new Vector3(focus.X, 0, focus.Y);
            var away = place() - here;
            if (away.Length() < Reach && IsInView(Eyes.At(place())))
            {
                return true;
            }

            var way = Middle - Eyes.At(here + (away * Math.Min(1, Reach / away.Length())));
            way *= MathF.Min(1, Screen.Height * 0.5f / way.Length());
            hands.Press(Middle - (way / 2));
            for (var step = 1; step <= 5; step++)
            {
                hands.Move(Middle + (way * ((step / 5f) - 0.5f)));
            }

            // A city that is let go on the move runs on.
            hands.Wait(0.2);
            hands.Lift();
        }

        return false;
    }

    /// <summary>Carries something. The city may move meanwhile, so he looks where he goes.</summary>
    private bool Drag(Vector2 from, Func<Vector2> to)
    {
        hands.Press(from);

        // Buildings want to be held for a moment.
        hands.Wait(0.6);
        for (var i = 1; i <= 10; i++)
        {
            hands.Move(Eyes.KeepInWindow(Vector2.Lerp(from, to(), i / 10f)));
        }

        // What lies beyond the edge comes, as long as he waits there.
        for (var i = 0; i < 3 || (i < 30 && !Eyes.IsInWindow(to())); i++)
        {
            hands.Wait(0.15);
            hands.Move(Eyes.KeepInWindow(to()));
        }

        hands.Lift();
        return true;
    }
}
