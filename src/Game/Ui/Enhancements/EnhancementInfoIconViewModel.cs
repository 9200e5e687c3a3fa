using Spirefold.Engine;

namespace Spirefold;

/// <summary>What a project brings, as a picture: a building, car or animal as a model, all else as a sign.</summary>
public sealed class EnhancementInfoIconViewModel : ViewModelBase
{
    private string? iconData;

    public enum State
    {
        NORMAL = 0,
        LOOT_PACK = 1,
        ADVISOR_UNLOCK = 2,
    }

    /// <summary>Where cars and animals stand.</summary>
    [Authored] public CanvasRect? PrefabAnchor { get; set; }

    public State GetState => Find<ProtoLootPack>() is not null ? State.LOOT_PACK : Find<ProtoAdvisor>() is not null ? State.ADVISOR_UNLOCK : State.NORMAL;

    /// <summary>Null for what is shown as a model.</summary>
    public string? GetIcon =>
        NoneIfEmpty(Find<ProtoCurrency>()?.Icon) ?? NoneIfEmpty(Find<ProtoLootPack>()?.Icon) ?? NoneIfEmpty(Find<ProtoAdvisor>()?.UnlockVisual)
        ?? (HasBuilding || Find<ProtoCar>() is not null || Find<ProtoCritter>() is not null ? null : iconData);

    public bool HasIcon => !string.IsNullOrEmpty(GetIcon);

    public string? BuildingId => HasBuilding ? iconData : null;

    public bool HasBuilding => Find<ProtoBuilding>() is not null;

    /// <param name="parent">The page that it is on.</param>
    /// <param name="models">The id of what is to be shown.</param>
    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        base.Initialize(parent, models);
        iconData = models is [string id, ..] ? id : null;
        NotifyAllPropertiesChanged();
        EnhancementContentHelper.SpawnIcon(PrefabAnchor, iconData);
    }

    private static string? NoneIfEmpty(string? text) => string.IsNullOrEmpty(text) ? null : text;

    private T? Find<T>()
        where T : ProtoData => string.IsNullOrEmpty(iconData) ? null : ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<T>(iconData);
}
