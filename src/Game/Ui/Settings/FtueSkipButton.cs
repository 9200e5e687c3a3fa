using Spirefold.Engine;

namespace Spirefold;

/// <summary>Ends the first lessons for those who know them.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class FtueSkipButton : Component
{
    private static readonly PerHost<FtueSkipButton?> Current = new(static () => null);

    /// <summary>The newest.</summary>
    public static FtueSkipButton? Instance
    {
        get => Current.Value;
        set => Current.Value = value;
    }

    public void OnClicked()
    {
        ModelRoot.Instance.FTUESystem.SkipActiveFTUE();
        SceneObject.Destroy();
    }

    protected override void OnAwake() => Instance = this;
}
