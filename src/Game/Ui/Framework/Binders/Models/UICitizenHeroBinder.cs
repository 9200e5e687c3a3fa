using System.Collections;
using System.Numerics;
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Shows a hero, alive and in the middle, by the id that the host yields.</summary>
public sealed class UICitizenHeroBinder : UIBinderBase
{
    private const float ShareOfRect = 0.8f;

    private SceneObject? heroInstance;

    [Authored]
    [BindableProperty]
    public string HeroIdProperty { get; set; } = "";

    /// <summary>A hero who is always the same; then no member is asked.</summary>
    [Authored] public string HeroId { get; set; } = "";

    /// <summary>What the hero does while no member says it.</summary>
    [Authored] public CitizenState UsualState { get; set; } = CitizenState.WAITING;

    /// <summary>The member that yields what the hero does.</summary>
    [Authored]
    [BindableProperty]
    public string CitizenStateProperty { get; set; } = "";

    [Authored] public Vector3 LocalPosition { get; set; } = new(0, -30, -45);

    [Authored] public Vector3 LocalEulerAngles { get; set; } = new(0, 180, 0);

    protected override bool Reads(string member) => member == HeroIdProperty;

    protected override void OnStart()
    {
        base.OnStart();
        StartRoutine(TriggerStateChange());
    }

    protected override void OnBind()
    {
        heroInstance?.Destroy();
        heroInstance = null;
        if ((HeroId.Length > 0 ? HeroId : Invoke(HostViewModel, HeroIdProperty)) is not string id || ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoCitizen>(id) is not { } record)
        {
            return;
        }

        if (GameHelper.AddChild(SceneObject, KvAssetManager.Load<SceneObject>(record.Prefab ?? "")) is not { } model)
        {
            Log<UICitizenHeroBinder>.Error("Unable to spawn {0} due to missing Hero prefab", id);
            return;
        }

        heroInstance = model;
        GameHelper.SetLayer(model, SceneObject.Layer);
        (model.Transform.LocalPosition, model.Transform.LocalEulerAngles) = (LocalPosition, LocalEulerAngles);
        MaterialMapper.RemapMaterials(model, MaterialMapper.MaterialMapType.UI);
        ModelFit.Scale(model, (CanvasRect)Transform, ShareOfRect);
        ModelFit.Center(model, (CanvasRect)Transform);
    }

    // The model's own components have to be at work first.
    private IEnumerator TriggerStateChange()
    {
        yield return Engine.Wait.EndOfFrame;
        yield return Engine.Wait.EndOfFrame;
        heroInstance?.Get<CitizenViewModel>()?.SetState(Invoke(HostViewModel, CitizenStateProperty) as string ?? UsualState.ToString());
    }
}
