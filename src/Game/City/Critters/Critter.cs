using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>An animal or a balloon on the board. It does one thing after another, and what is planned comes before what it thinks of itself.</summary>
public abstract class Critter : Component, IPointerClickHandler, IAllowsDragInput
{
    private readonly Queue<CritterAction> plans = [];
    private CritterAction? action;

    public ProtoCritter ProtoData { get; private set; } = null!;

    public bool CanFly => ProtoData.HasAbility(CritterAbility.CanFly);

    /// <summary>Null for what only stands there.</summary>
    [Authored] public Animator? Movements { get; set; }

    protected CritterSystem System => GameboardModel.Instance.CritterSystem;

    public virtual void Init(ProtoCritter protoData) => ProtoData = protoData;

    public abstract void OnPointerClick(PointerEvent data);

    /// <summary>Lives on for a frame.</summary>
    internal void UpdateCritter(float dt)
    {
        if (action is null)
        {
            Do(plans.TryDequeue(out var planned) ? planned : ChooseAction());
        }

        if (action?.Update(dt) == false)
        {
            action = null;
        }
    }

    internal void Move(string movement) => Movements?.SetTrigger(movement);

    private protected abstract CritterAction? ChooseAction();

    /// <summary>Leaves off what it was doing.</summary>
    private protected void Do(CritterAction? newAction)
    {
        action = newAction;
        action?.Begin();
    }

    private protected void Plan(CritterAction newAction) => plans.Enqueue(newAction);

    private protected void ForgetPlans() => plans.Clear();

    /// <summary>It wants to be tapped: a sign says so until it is killed.</summary>
    private protected void ShowPin(AssetName<SceneObject> sign, float height)
    {
        if (KvAssetManager.Load<SceneObject>(sign) is { } template)
        {
            var pin = GuitarPick.Spawn(template);
            (pin.Owner, pin.Follow, pin.FollowOffset) = (SceneObject, SceneObject, new Vector3(0, height, 0));
        }
    }

    private protected static void PlaySound(string? sound)
    {
        if (!string.IsNullOrEmpty(sound))
        {
            SoundSystem.RaiseAudio(sound);
        }
    }
}
