using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>An animal. On open land it wants to be tapped, and then leaps to a park; there it stays, and shows itself when the player looks.</summary>
public sealed class Animal : Critter
{
    private const float ReactSeconds = 0.15f;
    private const float ReactScale = 1.6f;
    private const float PinHeight = 0.3f;
    private const float StepLength = 0.5f;
    private const int Attempts = 4;

    private static readonly AssetName<SceneObject> Pin = new("CritterGuitarPick");

    private int taps;
    private bool isReacting;
    private bool isLeaping;
    private bool isInPark;
    private int parkRotation;
    private ParkOffset? places;

    /// <summary>The player looks into the park where it lives.</summary>
    internal bool IsInspected { get; private set; }

    private int TapsLeft => ProtoData.NumTaps - taps;

    public override void OnPointerClick(PointerEvent data)
    {
        if (isInPark || isReacting || isLeaping)
        {
            return;
        }

        var score = ModelRoot.Instance.CitySim.GetCityScore();
        StatManager.TrackCount("game_action", "critter", ProtoData.id, "click", null, score, 1);
        System.RaiseCritterTapped(ProtoData.id);
        PlaySound(ProtoData.TapSfx?.ElementAtOrDefault(taps));
        taps++;
        CountDown();
        StartRoutine(React());
        if (TapsLeft > 0)
        {
            return;
        }

        // Its sign stays for as long as it wants more.
        GuitarPick.Kill(SceneObject);
        if (System.FindPark(Transform.ToTileCoordinates()) is { } park)
        {
            isLeaping = true;
            GameboardModel.Instance.SpawnCityFlyoff?.Invoke(SceneObject, ProtoData.id + "_name", 1);
            Do(new ZoopAction(this, new Vector3(park.x + 0.5f, 0, park.y + 0.5f), System.OnZoopComplete));
        }
    }

    /// <summary>From now on it lives there.</summary>
    /// <param name="rotation">How the park stands.</param>
    /// <param name="parkPlaces">Where one can be in it; without them it stays in the middle.</param>
    public void SetParkDetails(int rotation, ParkOffset? parkPlaces)
    {
        (isInPark, isLeaping, parkRotation, places) = (true, false, rotation, parkPlaces);
        GameHelper.TakeNoTouch(SceneObject);
        Transform.LocalPosition = ShownAt();
        Do(new IdleAction(this));
    }

    /// <summary>It wants to be tapped.</summary>
    internal void ShowPin()
    {
        ShowPin(Pin, PinHeight);
        CountDown();
    }

    internal void StartInspect()
    {
        IsInspected = true;
        Plan(new HopAction(this, ShownAt()));
        Plan(new InspectAction(this));
    }

    internal void StopInspect()
    {
        IsInspected = false;
        ForgetPlans();
    }

    private protected override CritterAction ChooseAction() => SharedRandom.Int(0, 4) switch
    {
        0 => new LookAction(this),
        1 or 2 when FindTarget() is { } target => CanFly || Transform.LocalPosition.Y > 0 || target.Y > 0 ? new HopAction(this, target) : new MoveAction(this, target),
        _ => new IdleAction(this),
    };

    private void CountDown()
    {
        foreach (var pin in GuitarPick.Find(SceneObject))
        {
            pin.SceneObject.Get<AnimalPickViewModel>()?.TapsLeft = TapsLeft;
        }
    }

    private Vector3 ShownAt()
    {
        var tile = Transform.ToTileCoordinates();
        return new Vector3(tile.x + 0.5f, 0, tile.y + 0.5f) + (places?.GetInspectOffset(CanFly, parkRotation) ?? Vector3.Zero);
    }

    private Vector3? FindTarget()
    {
        var start = Transform.LocalPosition;
        if (isInPark)
        {
            return places is null ? null : FindPlace(places, start);
        }

        // Who has begun to tap it finds it where it was.
        if (taps > 0 && TapsLeft > 0)
        {
            return null;
        }

        for (var i = 0; i < Attempts; i++)
        {
            var (sin, cos) = MathF.SinCos(SharedRandom.Float(0, MathF.Tau));
            var target = start + (new Vector3(cos, 0, sin) * StepLength);
            if (System.IsEmptyTile(target.ToTileCoordinates()))
            {
                return target;
            }
        }

        return null;
    }

    private Vector3? FindPlace(ParkOffset park, Vector3 start)
    {
        var isFree = CanFly || start.Y > 0
            ? park.GetValidHopTarget(start, parkRotation, CanFly, out var place)
            : park.GetValidWalkTarget(start, parkRotation, out place);
        return isFree ? place : null;
    }

    private System.Collections.IEnumerator React()
    {
        isReacting = true;
        yield return StartRoutine(Animations.ScaleAndFlashReact(Transform, SceneObject.GetAllBelow<Renderer>(), ReactSeconds, ReactScale));
        isReacting = false;
    }
}
