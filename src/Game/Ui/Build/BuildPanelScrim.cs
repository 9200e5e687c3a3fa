using Spirefold.Engine;

namespace Spirefold;

/// <summary>Which mode the board is in, for what lies between it and the panels. While roads are laid it shows the lines between the tiles.</summary>
public sealed class BuildPanelScrim : ViewModelBase
{
    private static readonly int GridFade = ShaderProperty.Id("_GridFade");

    public enum State
    {
        SHOW_NORMAL = 0,
        SHOW_BUILD = 1,
        SHOW_NONE = 2,
        SHOW_MERGE = 3,
        SHOW_POST_MERGE = 4,
        SHOW_ALL = 5,
        SHOW_INSPECT = 6,
    }

    public State GetState => ToDoList.Controller switch
    {
        _ when !GameComponent.Instance.DLCStartupComplete.Value => State.SHOW_ALL,
        BuildAllController => State.SHOW_BUILD,
        MergeController => MergeHandleViewModel.activeHandle is { IsCommitting: true } ? State.SHOW_POST_MERGE : State.SHOW_MERGE,
        MinigameController => State.SHOW_NONE,
        BuildingInspectController => State.SHOW_INSPECT,
        _ => State.SHOW_NORMAL,
    };

    public bool IsBuildPanel => GetState == State.SHOW_BUILD;

    public bool IsMergePanel => GetState == State.SHOW_MERGE;

    protected override void OnAwake() => ShaderGlobals.SetFloat(GridFade, 0);

    protected override void OnStart()
    {
        Initialize(null, null);
        ToDoList.Instance.OnControllerChanged += OnControllerChanged;
        GlobalShaderManager.Instance!.MergeFade.Changed += OnStateChanged;
        GameComponent.Instance.DLCStartupComplete.Changed += OnStateChanged;
        NotifyAllPropertiesChanged();
    }

    protected override void OnDestroy()
    {
        if (IsInitialized)
        {
            ToDoList.Instance.OnControllerChanged -= OnControllerChanged;
            GameComponent.InstanceOrNull?.DLCStartupComplete.Changed -= OnStateChanged;
            if (GlobalShaderManager.Instance is { } shaders)
            {
                shaders.MergeFade.Changed -= OnStateChanged;
            }
        }

        base.OnDestroy();
    }

    private void OnControllerChanged()
    {
        ShaderGlobals.SetFloat(GridFade, IsBuildPanel ? 1 : 0);
        NotifyState();
    }

    private void OnStateChanged(object? sender, EventArgs? args) => NotifyState();

    private void NotifyState()
    {
        NotifyPropertyChanged(nameof(GetState));
        NotifyPropertyChanged(nameof(IsBuildPanel));
        NotifyPropertyChanged(nameof(IsMergePanel));
    }
}
