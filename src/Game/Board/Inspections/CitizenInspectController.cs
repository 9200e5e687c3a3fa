using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A look at a hero: what he can do, and where to send him. The camera stays with him, and the city waits while he has an offer.</summary>
public sealed class CitizenInspectController : PanelController
{
    private static readonly RecordName<ProtoPrefab> InspectHeroCitizens = new("InspectHeroCitizens");
    private static readonly RecordName<ProtoPrefab> HeroBubble = new("HeroBubble");

    private const float Zoom = 1.3f;
    private const float ZoomSeconds = 0.5f;

    /// <summary>The hero stands above the panel.</summary>
    private static readonly Vector2 PlaceOnScreen = new(0, 0.14f);

    private readonly CitizenViewModel citizen;
    private bool isOpen;
    private CitizenViewModel? next;

    private CitizenInspectController(CitizenViewModel citizen) => this.citizen = citizen;

    public override ToDoList.Priority Priority => ToDoList.Priority.INSPECT;

    public override RecordName<ProtoPrefab> ID => InspectHeroCitizens;

    public static void Show(CitizenViewModel citizen) => ToDoList.Add(new CitizenInspectController(citizen));

    /// <summary>Looks at another one, once all that this look had taken is given back.</summary>
    public void GoOnTo(CitizenViewModel? other)
    {
        next = other;
        Close();
    }

    /// <summary>He may have left the city before it was his turn.</summary>
    public override ToDoList.State CheckState()
    {
        if (citizen.Hero is not null)
        {
            return ToDoList.State.READY;
        }

        GameboardInputSystem.Instance.InspectCitizen(null);
        return ToDoList.State.ABORT;
    }

    public override void Enter()
    {
        var (hero, sim) = (citizen.Hero!, ModelRoot.Instance.CitySim);
        isOpen = citizen.IsInspectViewUp = true;
        WholeHud.Take(WholeHud.Tools);
        var camera = GameboardCameraSystem.Instance;
        camera.SetExtraZoom(Zoom - camera.Zoom.Value, ZoomSeconds, freeze: true);
        camera.SetCameraOffset(PlaceOnScreen, ZoomSeconds);
        Track(hero, hero.IsReady ? "!" : hero.CanLevelUp ? "Level Up" : "action", "click", null);
        Track(hero, hero.IsReady ? "action" : "inaction", "view", hero.IsReady ? string.Join(", ", hero.ActiveActions) : null);
        if (hero.IsReady)
        {
            SoundSystem.RaiseAudio(hero.Record.TapSound ?? "");
            sim.Pause();
        }
        else
        {
            ShowBubble(hero);
        }

        base.Enter();
    }

    public override void Cleanup()
    {
        base.Cleanup();
        if (!isOpen)
        {
            return;
        }

        isOpen = citizen.IsInspectViewUp = false;
        GameboardInputSystem.Instance.InspectCitizen(null);
        ModelRoot.Instance.CitySim.Unpause();
        GuitarPick.KillLayer(this);

        // A hero who is watched at work keeps the camera.
        if (!citizen.IsFollowed)
        {
            GameboardCameraSystem.Instance.SetExtraZoom(0, ZoomSeconds, freeze: false);
            GameboardCameraSystem.Instance.SetCameraOffset(Vector2.Zero, ZoomSeconds);
            WholeHud.GiveBack(WholeHud.Tools);
        }

        next?.Inspect();
    }

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<InspectCitizenViewModel>(go, viewModel => viewModel.Initialize(this, citizen.Hero!));
    }

    private static void Track(Citizen hero, string kingdom, string phylum, string? family) =>
        StatManager.TrackCount("hero", kingdom, phylum, hero.Record.id, family, ModelRoot.Instance.CityScoreText, hero.Data.Level);

    private void ShowBubble(Citizen hero)
    {
        if (KvAssetManager.Load<SceneObject>(UIHelper.GetDialogData(HeroBubble)?.prefabPath) is { } template)
        {
            var bubble = GuitarPick.Spawn(template);
            bubble.Follow = (citizen.Head ?? citizen.Transform).SceneObject;
            bubble.SetLayer(this);
            bubble.SceneObject.GetAbove<HeroBubbleViewModel>()?.Initialize(hero.Record.id);
        }
    }
}
