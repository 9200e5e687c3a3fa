using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>A new player, who knows nothing of the lessons: does what a hand shows, and when there is none, what looks like fun.</summary>
internal sealed class Newcomer(INewHands hands)
{
    public const string CityName = "Newhaven";

    private static GameboardModel Board => GameboardModel.Instance;

    /// <summary>One thing, with the hands. False when there is nothing to do but to look.</summary>
    public bool Play() => Did("hand", FollowHand()) || Did("answer", Answer()) || Did("place", PlaceWhatIsHeld()) || Did("car", TapCar()) || Did("merge", Merge()) || Did("storage", OpenStorage()) || Did("", false);
    public static string Last = "";
    private static bool Did(string what, bool did) { Last = did || what == "" ? what : Last; return did; }


    /// <summary>Does once what the hand on the screen does.</summary>
    public bool FollowHand()
    {
        if (FindShown<QuestHint>() is { } gesture && gesture.Actions.Select(OnScreen).OfType<Vector2>().ToArray() is var way && way.Length == gesture.Actions.Length)
        {
            Drag(way[0], way[^1]);
            return true;
        }

        if (FindShown<LessonPointer>(static p => p.SceneObject.IsCalled("HintFinger") && p.Transform.LocalScale != Vector3.Zero) is { } pointer)
        {
            Tap(UIContext.Instance.UICamera!.WorldToScreen(pointer.Transform.Position));
            return true;
        }

        return false;
    }

    /// <summary>A card is answered by its last button.</summary>
    private bool Answer()
    {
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

    private bool PlaceWhatIsHeld()
    {
        if (ToDoList.Controller is not MergeController)
        {
            return false;
        }

        return MergeHandleViewModel.activeHandle is null
            ? Tap(GameHelper.FindObjectByName("StorageCell_01") ?? GameHelper.FindObjectByName("TrayClose"))
            : Tap(GameHelper.FindObjectByName(PlaceFromStorage.AcceptButton) ?? GameHelper.FindObjectByName("Close"));
    }

    private bool TapCar() => FindShown<CarViewModel>(static c => c.CanTap && IsInView(c.SceneObject)) is { } car && Tap(car.SceneObject);

    private bool Merge()
    {
        var blob = LocalPlayerInfo.Instance.Blob;
        foreach (var alike in Board.Buildings.GroupBy(static i => Board.Get(i)!.Id).OrderBy(static g => g.Key))
        {
            foreach (var (from, to) in from a in alike from b in alike where a != b select (new TileCoordinates(a), new TileCoordinates(b)))
            {
                HashSet<int> targets = [];
                MergeTiles.FindMergeTargets(ModelRoot.Instance.ProtoDB, blob, Board.CityId.Value, from, to, null, targets, [], [], ignoreWallet: false);
                if (targets.Count > 0 && IsInView(from) && IsInView(to))
                {
                    Drag(OnScreen(from), OnScreen(to));
                    return true;
                }
            }
        }

        return false;
    }

    private bool OpenStorage() =>
        LocalPlayerInfo.Instance.Blob.BuildingStorage.GetEntryCount() > 0 && ToDoList.Controller is null && Tap(GameHelper.FindObjectByName("BuildButton"));

    private static T? FindShown<T>(Func<T, bool>? isMeant = null)
        where T : Component => Engine.Scenes.FindComponents<T>().FirstOrDefault(c => c.SceneObject.ActiveInHierarchy && isMeant?.Invoke(c) != false);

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

        var tile = ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoNamedCoordinate>(waypoint.SpecialCoord ?? "")?.TileCoordinate;
        return OnScreen(new Vector3(waypoint.X + (tile?.X ?? 0) + 0.5f, waypoint.Y, waypoint.Z + (tile?.Z ?? 0) + 0.5f));
    }

    private bool Tap(SceneObject? target)
    {
        if (target is null)
        {
            return false;
        }

        Drag(HeadlessInput.Find(target), null);
        return true;
    }

    private void Tap(Vector3 point) => Drag(new(point.X, point.Y), null);

    private void Drag(Vector2 from, Vector2? to)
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
