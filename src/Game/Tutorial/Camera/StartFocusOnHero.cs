using Spirefold.Engine;

namespace Spirefold;

/// <summary>Keeps the camera on a hero in the streets, who offers two things to do.</summary>
public sealed class StartFocusOnHero : FocusOnMover
{
    private const float SecondsToLetGo = 0.5f;

    /// <summary>From farther away he is one of many.</summary>
    private const float ZoomToKnow = 0.9f;

    protected override int GestureArgument => 3;

    /// <summary>He may be at home, or have to be made.</summary>
    protected override bool WillCome => true;

    private CitizenViewModel? Hero => ModelRoot.Instance.CitySim.FindCitizen(GetString(0) ?? "");

    protected override Component? FindTarget() => Hero;

    protected override IEnumerable<Transform> FindTouchable() => GuitarPick.Find(Hero!.SceneObject).Select(static p => p.Transform);

    protected override void OnFound() => Hero!.Hero?.SetActiveActions([.. new[] { GetString(4), GetString(5) }.OfType<string>()]);

    protected override void OnLook() => CameraMoves.ComeNear(GetFloat(2), ZoomToKnow, Seconds);

    protected override void LetGo() => Camera.SetExtraZoom(0, SecondsToLetGo, freeze: false);

    protected override IReadOnlyList<IProtoActionValidator> Validators() =>
        [new ValidateId<ProtoCitizen>("citizen"), new ValidateFloat("durationSeconds"), new ValidateFloat("extraZoom"), new ValidateId<ProtoPrefab>("gesture", isOptional: true)];
}

public sealed class StopFocusOnHero : UndoAction<StartFocusOnHero>;
