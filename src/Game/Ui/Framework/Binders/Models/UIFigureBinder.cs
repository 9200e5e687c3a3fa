using Spirefold.Engine;

namespace Spirefold;

/// <summary>Shows somebody by the figure's template that the host names.</summary>
public sealed class UIFigureBinder : UIBinderBase
{
    private SceneObject? figure;
    private string shown = "";

    /// <summary>The member that yields the template's name.</summary>
    [Authored]
    [BindableProperty]
    public string FigureProperty { get; set; } = "";

    /// <summary>Which element, if the member yields several.</summary>
    [Authored] public int Index { get; set; } = -1;

    /// <summary>Where the feet are. By default the binder's own object.</summary>
    [Authored] public SceneObject? Stand { get; set; }

    /// <summary>What the figure does all the time.</summary>
    [Authored] public string Movement { get; set; } = nameof(CitizenState.WAITING);

    protected override bool Reads(string member) => member == FigureProperty;

    protected override void OnBind()
    {
        if (GetPropertyValue<string>(FigureProperty, Index) is not { Length: > 0 } name || name == shown)
        {
            return;
        }

        figure?.Destroy();
        figure = GameHelper.AddChild(Stand ?? SceneObject, KvAssetManager.Load<SceneObject>(name));
        shown = name;
        GameHelper.SetLayer(figure!, SceneObject.Layer);
        MaterialMapper.RemapMaterials(figure, MaterialMapper.MaterialMapType.UI);
        figure!.Get<Animator>()?.SetTrigger(Movement);
    }
}
