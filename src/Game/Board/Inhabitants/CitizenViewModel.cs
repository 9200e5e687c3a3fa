using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// A person on the board: a hero in the streets, whom the player can tap and send to work, or somebody who moves in. The same figure also
/// stands on screens, where nobody moves it.
/// </summary>
public sealed class CitizenViewModel : ViewModelBase, ICityAgentView, IPointerClickHandler, IAllowsDragInput
{
    private const float HopSeconds = 0.3f;
    private const float HopHeight = 0.1f;
    private const float FollowSeconds = 0.5f;

    /// <summary>From the middle to the edge, in tiles.</summary>
    private const float SpotlightSize = 0.75f;

    private const float LightSeconds = 0.4f;

    /// <summary>How dark it gets around a hero who is looked at, up to 1.</summary>
    private const float ShadeInTalk = 0.65f;

    /// <summary>His work is to be seen in a bright city.</summary>
    private const float ShadeAtWork = 0.15f;

    /// <summary>Of the houses before him only a hint stays, but more of the one that he works for.</summary>
    private const float SeenThrough = 0.88f;
    private const float WorkplaceSeenThrough = 0.5f;

    /// <summary>Parts of the interface that make room while a hero is followed.</summary>
    private static readonly string[] HiddenParts = [.. WholeHud.OwnParts, "DebugButton"];

    private static readonly RecordName<ProtoPrefab> ReadyPin = new("CitizenGuitarPick");
    private static readonly RecordName<ProtoPrefab> LevelUpPin = new("LevelUpGuitarPick");

    private static readonly PerHost<CitizenViewModel?> Followed = new(static () => null);

    private readonly BlipQueue blips;
    private readonly Observable<bool> showReadyPick = new();
    private readonly Observable<bool> showLevelUpPick = new();
    private CitizenState state = CitizenState.WAITING;
    private float hopTime = HopSeconds;
    private ClearView? view;
    private BorrowedView borrowedView = new();
    private float light;
    private float shade;

    public CitizenViewModel() => blips = new BlipQueue(() => IsDestroyed ? null : SceneObject);

    [Authored] public Animator? Movements { get; set; }

    /// <summary>Where markers are pinned.</summary>
    [Authored] public Transform? Head { get; set; }

    /// <summary>One for each of those who look alike otherwise.</summary>
    [Authored] public Color[] Shirts { get; set; } = [];

    /// <summary>Null for a figure on a screen.</summary>
    public ICityAgent? Model { get; private set; }

    public Citizen? Hero => Model as Citizen;

    public IBlipQueue Blips => blips;

    public CitizenState GetVisualState => state;

    /// <summary>The player looks at him: the camera goes where he goes.</summary>
    public bool IsInspectViewUp { get; set; }

    /// <summary>The player is watching him at work, until that ends or he touches anything.</summary>
    public bool IsFollowed { get; private set; }

    /// <summary>The player is watching a hero at work.</summary>
    public static bool IsAnyWatched => Followed.Value is { IsDestroyed: false };

    /// <summary>Leaves a hero to his work, when the player is watching one. False when there is none.</summary>
    public static bool LookAway()
    {
        var hero = Followed.Value;
        hero?.FollowHero(false);
        return hero is not null;
    }

    public void Show(ICityAgent agent, GameboardRandom random)
    {
        Model = agent;
        if (Hero is { } hero)
        {
            hero.Changed += UpdatePins;
            SpawnPin(ReadyPin, showReadyPick);
            SpawnPin(LevelUpPin, showLevelUpPick);
            UpdatePins();
        }
        else
        {
            // Out of the truck with a leap.
            hopTime = 0;
            ColorPalette.Paint(SceneObject.GetBelow<JointedRenderer>(), Shirts[SharedRandom.Int(0, Shirts.Length)]);
        }

        SetState(agent.State);
    }

    public string GetState() => state.ToString();

    /// <summary>Nobody is ever picked.</summary>
    public void SetState(string newState)
    {
        if (newState == nameof(CitizenState.PICKED) || !Enum.TryParse<CitizenState>(newState, out var parsed))
        {
            return;
        }

        state = parsed;
        Movements?.SetTrigger(newState);
        NotifyPropertyChanged(nameof(GetVisualState));
        FollowHero(state == CitizenState.RUNNING && Hero is not null);
    }

    /// <summary>A hero who has risen looks like it.</summary>
    public void Dress(ProtoCitizen record)
    {
        if (SceneObject.GetBelow<JointedRenderer>() is { } figure && KvAssetManager.Load<SceneObject>(record.Prefab ?? "")?.GetBelow<JointedRenderer>(includeInactive: true) is { } look)
        {
            figure.SharedMaterial = look.SharedMaterial;
            if (light > 0)
            {
                MaterialMapper.RemapMaterials(SceneObject, MaterialMapper.MaterialMapType.MERGE_SELECTED);
            }
        }
    }

    /// <summary>A part of his work, as his figure and a sound tell it.</summary>
    public void Perform(string? trigger, string? sound = null)
    {
        if (!string.IsNullOrEmpty(trigger))
        {
            Movements?.SetTrigger(trigger);
        }

        if (!string.IsNullOrEmpty(sound))
        {
            SoundSystem.RaiseAudio(sound);
        }
    }

    public void UpdateView(float dt)
    {
        Model!.Sample(out var position, out var heading);
        var place = new Vector2(position.X, position.Z);
        borrowedView.Update(IsFollowed || IsInspectViewUp ? place : null);
        Light(place, dt);

        if (!Model.UpdatePosition && UIContext.Instance.CityCamera is { } camera)
        {
            heading = (camera.Transform.Position - position) with { Y = 0 };
        }

        hopTime += dt;
        if (hopTime < HopSeconds)
        {
            position.Y += HopHeight * MathF.Sin(hopTime / HopSeconds * MathF.PI);
        }

        Transform.LocalPosition = position;
        Transform.LocalRotation = Angles.LookRotation(heading);
    }

    public void OnPointerClick(PointerEvent data)
    {
        hopTime = 0;
        Model?.OnTap();
    }

    /// <summary>Opens what is to be known of him.</summary>
    public void Inspect() => GameboardInputSystem.Instance.InspectCitizen(this);

    public void Kill()
    {
        FollowHero(false);
        IsInspectViewUp = false;
        borrowedView = new BorrowedView();
        Light(default, LightSeconds);
        GuitarPick.Kill(SceneObject);
        Hero?.Changed -= UpdatePins;
        Model = null;
    }

    protected override void OnEnable() => Movements?.SetTrigger(GetState());

    /// <summary>All around him darkens while the player looks at him, and nothing hides him.</summary>
    private void Light(Vector2 place, float dt)
    {
        var next = Math.Clamp(light + (IsFollowed || IsInspectViewUp ? dt : -dt) / LightSeconds, 0, 1);
        if (next > 0 != light > 0)
        {
            // He shines like a building that is looked at.
            Action<SceneObject?, MaterialMapper.MaterialMapType> change = next > 0 ? MaterialMapper.RemapMaterials : MaterialMapper.RestoreMaterials;
            change(SceneObject, MaterialMapper.MaterialMapType.MERGE_SELECTED);
        }

        if (next > 0 || light > 0)
        {
            light = next;
            var step = dt / LightSeconds;
            shade += Math.Clamp((IsFollowed ? ShadeAtWork : IsInspectViewUp ? ShadeInTalk : 0) - shade, -step, step);
            GlobalShaderManager.Instance?.SetSpotLight(place, light > 0 ? SpotlightSize : 0, light > 0 ? shade : 0);
            var (head, eye) = ((Head ?? Transform).Position, UIContext.Instance.CityCamera);
            view ??= new ClearView(SeenThrough, WorkplaceSeenThrough);
            int? workplace = IsFollowed && Hero?.Workplace is { } tile ? GameboardModel.Instance.GetOriginIndex(tile) : null;

            // A hedge before his feet does no harm.
            view.Look([(Transform.Position + head) / 2, head], (eye?.Transform.Position ?? head + Vector3.UnitY) - head, workplace);
            view.Show(light);
        }
    }

    private void SpawnPin(RecordName<ProtoPrefab> id, Observable<bool> isVisible)
    {
        if (KvAssetManager.Load<SceneObject>(UIHelper.GetDialogData(id)?.prefabPath) is { } template)
        {
            var pin = GuitarPick.Spawn(template);
            (pin.Owner, pin.Follow, pin.isVisible) = (SceneObject, (Head ?? Transform).SceneObject, isVisible);
            pin.SceneObject.Get<HeroOfferPickViewModel>()?.Initialize(Hero!);
        }
    }

    // Whoever can't look at people yet has enough to learn.
    private void UpdatePins()
    {
        var isKnown = FeatureMonitoringSystem.Instance.IsFeatureUnlocked(ProtoFeature.Inspect);
        (showReadyPick.Value, showLevelUpPick.Value) = (isKnown && Hero!.IsReady, isKnown && Hero!.CanLevelUp);
    }

    private void FollowHero(bool shouldFollow)
    {
        if (IsFollowed == shouldFollow)
        {
            return;
        }

        IsFollowed = shouldFollow;
        Followed.Value = IsFollowed ? this : null;
        UIContext.Instance.GuitarPickRoot?.Active = !IsFollowed;
        var settings = ModelRoot.Instance.ProtoDB;
        float zoom = settings.GetSetting(Settings.HeroActionZoom);
        float height = settings.GetSetting(Settings.HeroCamElevatedLevel);
        // Seen from far away he would be lost in the city.
        var camera = GameboardCameraSystem.Instance;
        camera.SetExtraZoom(IsFollowed ? 1 + zoom - camera.Zoom.Value : 0, FollowSeconds, freeze: IsFollowed);
        camera.SetCameraOffset(IsFollowed ? new Vector2(0, height) : Vector2.Zero, FollowSeconds);
        if (IsFollowed)
        {
            InputSystem.Instance.AnyTouch += LookAwayAt;
            HUDTween.Show("Letterbox");
            WholeHud.Take(HiddenParts);
        }
        else
        {
            InputSystem.Instance.AnyTouch -= LookAwayAt;
            HUDTween.Hide("Letterbox");
            WholeHud.GiveBack(HiddenParts);
        }
    }

    /// <summary>Who touches the city wants it back, and nothing else yet. A screen that has come meanwhile hears him.</summary>
    private void LookAwayAt(PointerEvent touch)
    {
        touch.OnlyDrags = ToDoList.Controller is null;
        FollowHero(false);
    }
}
