using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>A new player, who knows nothing of the lessons: does what a hand shows, and when there is none, what looks like fun.</summary>
internal sealed class Newcomer(INewHands hands)
{
    public const string CityName = "Newhaven";

    private static GameboardModel Board => GameboardModel.Instance;

    /// <summary>What is in the storage waits for more land.</summary>
    private bool hasNoRoom;

    /// <summary>Pins that ask to be tapped.</summary>
    private static readonly string[] Gifts = ["UnlockGuitarPick", "BuildingCollectGuitarPick", "CritterGuitarPick", "LevelUpGuitarPick"];

    /// <summary>One thing, with the hands. False when there is nothing to do but to look.</summary>
    public bool Play() => FollowHand() || BuildProject() || Answer() || PlaceWhatIsHeld() || TakeGift() || Merge() || OpenStorage() || TapCar();

    /// <summary>Does once what the hand on the screen does.</summary>
    public bool FollowHand()
    {
        if (FindShown<QuestHint>() is { } gesture && gesture.Actions.Select(OnScreen).OfType<Vector2>().ToArray() is var way && way.Length == gesture.Actions.Length)
        {
            var lost = Array.FindIndex(way, static p => !IsInWindow(p));
            return lost < 0 ? Drag(way[0], way[^1]) : string.IsNullOrEmpty(gesture.Actions[lost].UISceneObjectName) && Bring(way[lost]);
        }

        if (FindShown<LessonPointer>(static p => p.SceneObject.IsCalled("HintFinger") && p.Transform.LocalScale != Vector3.Zero) is { } pointer)
        {
            var point = UIContext.Instance.UICamera!.WorldToScreen(pointer.Transform.Position);
            var pixel = new Vector2(point.X, point.Y);
            return IsInWindow(pixel) && Drag(pixel, null);
        }

        return false;
    }

    /// <summary>A card is answered by its last button.</summary>
    private bool Answer()
    {
        if (FindShown<InspectCitizenActionCell>() is { } offer)
        {
            return Tap(offer.SceneObject.GetBelow<BasicButton>()!.SceneObject);
        }

        if (ToDoList.Controller is not DialogController || Engine.Scenes.FindComponents<DialogTween>().LastOrDefault() is not { } card)
        {
            return false;
        }

        if (card.SceneObject.GetBelow<TextField>() is { } field)
        {
            hands.Write(field, CityName);
        }

        return card.SceneObject.GetAllBelow<BasicButton>() is [.., var button] && Tap(button.SceneObject);
    }

    /// <summary>A card on the HUD says when there are enough points.</summary>
    private bool BuildProject()
    {
        if (ToDoList.Controller is EnhancementDialogController)
        {
            return Tap(GameHelper.FindObjectByName("CompleteProject") ?? GameHelper.FindObjectByName("Close"));
        }

        return ToDoList.Controller is null
            && ModelRoot.Instance.ProjectMonitoringSystem.Projects.Values.FirstOrDefault(static p => p.State == ProjectMonitoringSystem.ProjectScheduleState.COMPLETE) is { } ready
            && Tap(GameHelper.FindObjectByName($"Project{ready.Schedule.Currency}"));
    }

    private bool TakeGift()
    {
        // What can't be had now doesn't keep him from the rest.
        if (SharedRandom.Int(0, 2) == 0 || ToDoList.Controller is not null || GuitarPick.All.FirstOrDefault(static p => p.Content is { ActiveInHierarchy: true } && Gifts.Any(gift => p.Control!.IsCalled(gift))) is not { } gift)
        {
            return false;
        }

        hasNoRoom = false;
        var place = HeadlessInput.Find(gift.Content!);
        return IsInView(place) ? Tap(gift.Content) : Bring(place);
    }

    private bool PlaceWhatIsHeld()
    {
        if (ToDoList.Controller is not MergeController)
        {
            return false;
        }

        if (MergeHandleViewModel.activeHandle is { IsResting: false })
        {
            return true;
        }

        var isHolding = MergeHandleViewModel.activeHandle is not null;
        var next = GameHelper.FindObjectByName(isHolding ? PlaceFromStorage.AcceptButton : hasNoRoom ? "TrayClose" : "StorageCell_01");
        hasNoRoom |= isHolding && next is null && BuildModeModel.Instance.BuildMode.Value == BuildModeModel.BuildModeType.STORAGE;
        next ??= GameHelper.FindObjectByName(isHolding ? "Cancel" : "TrayClose");
        if (next is null)
        {
            return false;
        }

        var pixel = HeadlessInput.Find(next);
        return IsInWindow(pixel) ? Tap(next) : Bring(pixel);
    }

    private bool TapCar() => FindShown<CarViewModel>(static c => c.CanTap && IsInView(c.SceneObject)) is { } car && Tap(car.SceneObject);

    /// <summary>The dearest that can be paid.</summary>
    private bool Merge()
    {
        if (ToDoList.Controller is not null)
        {
            return false;
        }

        var (blob, database) = (LocalPlayerInfo.Instance.Blob, ModelRoot.Instance.ProtoDB);
        var coins = Board.GetWalletCurrency("Coin").GetAmount();
        foreach (var alike in Board.FindMergeableBuildings(long.MaxValue).Select(static i => new TileCoordinates(i)).GroupBy(static t => Board.Get(t)!.Id!)
            .Select(kind => (Tiles: kind.OrderBy(static _ => SharedRandom.Int(0, 1_000)).ToArray(), Cost: MergeTiles.GetMergeCost(database, blob, kind.Key, 2))).Where(k => k.Cost <= coins).OrderByDescending(static k => k.Cost))
        {
            var (from, to) = (alike.Tiles[0], alike.Tiles.Skip(1).MinBy(t => (t - alike.Tiles[0]).sqrMagnitude));
            var (start, end) = (OnScreen(from), OnScreen(to));
            if (IsInView(start) && IsInView(end))
            {
                return Drag(start, end);
            }

            if ((end - start).Length() < Screen.Height * 0.5f)
            {
                return Bring((start + end) / 2);
            }
        }

        return false;
    }

    /// <summary>Drags the city until a place is in the middle of the window.</summary>
    private bool Bring(Vector2 pixel)
    {
        var middle = new Vector2(Screen.Width, Screen.Height) / 2;
        var way = middle - pixel;
        way *= MathF.Min(1, Screen.Height * 0.5f / way.Length());
        hands.Press(middle - (way / 2));
        for (var i = 1; i <= 5; i++)
        {
            hands.Move(middle + (way * ((i / 5f) - 0.5f)));
        }

        hands.Lift();
        return true;
    }

    private bool OpenStorage() =>
        !hasNoRoom && LocalPlayerInfo.Instance.Blob.BuildingStorage.GetEntryCount() > 0 && ToDoList.Controller is null && Tap(GameHelper.FindObjectByName("BuildButton"));

    private static T? FindShown<T>(Func<T, bool>? isMeant = null)
        where T : Component => Engine.Scenes.FindComponents<T>().FirstOrDefault(c => c.SceneObject.ActiveInHierarchy && isMeant?.Invoke(c) != false);

    private static bool IsInWindow(Vector2 pixel) => pixel.X > 0 && pixel.Y > 0 && pixel.X < Screen.Width && pixel.Y < Screen.Height;

    private static bool IsInView(SceneObject thing) => IsInView(HeadlessInput.Find(thing));

    private static bool IsInView(TileCoordinates tile) => IsInView(OnScreen(tile));

    // Where neither counters nor buttons lie.
    private static bool IsInView(Vector2 pixel) => MathF.Abs((pixel.X / Screen.Width) - 0.5f) < 0.45f && MathF.Abs((pixel.Y / Screen.Height) - 0.5f) < 0.3f;

    private static Vector2 OnScreen(TileCoordinates tile) => OnScreen(new Vector3(tile.x + 0.5f, 0.2f, tile.y + 0.5f));

    private static Vector2 OnScreen(Vector3 place)
    {
        var point = UIContext.Instance.CityCamera!.WorldToScreen(place);
        return new(point.X, point.Y);
    }

    private static Vector2? OnScreen(QuestHintAction waypoint)
    {
        if (waypoint.UISceneObjectName is { Length: > 0 } name)
        {
            return GameHelper.FindObjectByName(name) is { } element ? HeadlessInput.Find(element) : null;
        }

        if (waypoint.TargetTransform is { IsDestroyed: false } moving)
        {
            return OnScreen(moving.Position + new Vector3(0, 0.1f, 0));
        }

        var tile = ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoNamedCoordinate>(waypoint.SpecialCoord ?? "")?.TileCoordinate;
        return OnScreen(new Vector3(waypoint.X + (tile?.X ?? 0) + 0.5f, waypoint.Y, waypoint.Z + (tile?.Z ?? 0) + 0.5f));
    }

    private bool Tap(SceneObject? target)
    {
        if (target is null)
        {
            return false;
        }

        return Drag(HeadlessInput.Find(target), null);
    }

    private bool Drag(Vector2 from, Vector2? to)
    {
        hands.Press(from);
        if (to is { } end && end != from)
        {
            // Buildings want to be held for a moment.
            hands.Wait(0.6);
            for (var i = 1; i <= 10; i++)
            {
                hands.Move(Vector2.Lerp(from, end, i / 10f));
            }

            hands.Wait(0.4);
        }

        hands.Lift();
        return true;
    }
}

/// <summary>Real ones, or those of a game without a window.</summary>
internal interface INewHands
{
    void Wait(double seconds);

    void Press(Vector2 pixel);

    void Move(Vector2 pixel);

    void Lift();

    void Write(TextField field, string text);
}
