using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A car on the board. While it carries coins it sparkles, and the player can take them.</summary>
public sealed class CarViewModel : ViewModelBase, ICityAgentView, IPointerClickHandler, IAllowsDragInput
{
    private const float HopSeconds = 0.3f;
    private const float HopHeight = 0.16f;

    // The car that a lesson means is found on any ground, and beside any tree: it is larger, and lights up once a second.
    private const float MeantGrowth = 0.6f;
    private const float MeantLight = 0.6f;
    private const float SecondsToGrow = 0.4f;

    private static readonly RecordName<ProtoSound> HopSound = new("CarTapHop");

    private readonly BlipQueue blips;
    private FadingModel? model;
    private BoxCollider? touched;
    private CarState state;
    private float hopTime = HopSeconds;
    private float meant;
    private Routine? flash;

    public CarViewModel() => blips = new BlipQueue(() => IsDestroyed ? null : SceneObject);

    [Authored] public MeshRenderer[] Body { get; set; } = [];

    /// <summary>On the roof, while there are some.</summary>
    [Authored] public SceneObject? Coins { get; set; }

    [Authored] public ParticleSystem? Sparkles { get; set; }

    [Authored] public ColorProfile? Paint { get; set; }

    public ICityAgent? Model { get; private set; }

    public IBlipQueue Blips => blips;

    /// <summary>There are coins to be had, or people to be let out, and the player has learnt to do so.</summary>
    public bool CanTap =>
        (IsMovingTruck ? state != CarState.TAPPED : state == CarState.MONEY && ModelRoot.Instance.CitySim.CarBlingEnabled)
        && ModelRoot.Instance.FeatureMonitoringSystem.IsFeatureUnlocked(ProtoFeature.CarTaps);

    private bool IsMovingTruck => Model is Car { IsTaxi: true };

    public void Show(ICityAgent agent, GameboardRandom random)
    {
        Model = agent;
        model ??= new FadingModel(Body);
        touched ??= SceneObject.Get<BoxCollider>();
        model.Hide();
        hopTime = HopSeconds;
        ShowMeant(0);
        var variation = random.Next();
        foreach (var body in Body)
        {
            Paint?.AssignColorsToMesh(variation, body.SceneObject.Get<MeshFilter>()!, useSecondaryColor: false);
        }

        SetState(agent.State);
    }

    public string GetState() => state.ToString();

    public void SetState(string newState)
    {
        if (!Enum.TryParse(newState, out state))
        {
            return;
        }

        if (state == CarState.TAPPED && (Model as Car)?.Data.TapSound is { } sound)
        {
            SoundSystem.RaiseAudio(sound);
        }

        NotifyPropertyChanged(nameof(CanTap));
        if (CanTap)
        {
            CityMembrane.Instance?.AddHandler(this, Transform);
        }
        else
        {
            CityMembrane.Instance?.RemoveHandler(this);
        }
    }

    /// <summary>Cars are seen in the streets only: in front of a house they vanish into its garage.</summary>
    public void UpdateView(float dt)
    {
        Model!.Sample(out var position, out var heading);
        model!.Update(!Model.IsFaded && RoutingSystem.Instance.IsRoad(position.ToTileCoordinates()), dt);
        touched?.Enabled = !model.IsGone;
        Coins?.Active = state == CarState.MONEY && model.IsSolid;
        Sparkles?.SceneObject.Active = CanTap && model.IsSolid;
        ShowMeant(Math.Clamp(meant + (QuestHints.WantedCar == this ? dt : -dt) / SecondsToGrow, 0, 1));
        hopTime += dt;
        if (hopTime < HopSeconds)
        {
            position.Y += HopHeight * MathF.Sin(hopTime / HopSeconds * MathF.PI);
        }

        Transform.LocalPosition = position;
        Transform.LocalRotation = Angles.LookRotation(heading);
    }

    private void ShowMeant(float share)
    {
        if (meant > 0 || share > 0)
        {
            meant = share;
            Transform.LocalScale = new Vector3(1 + (MeantGrowth * share));
            Animations.Flash(Body, share * MathF.Pow(MathF.Sin((float)Clock.Game * MathF.PI), 2) * MeantLight);
        }
    }

    /// <summary>What can't be tapped doesn't stand in the way of what is behind it.</summary>
    public void OnPointerClick(PointerEvent data)
    {
        if (!CanTap)
        {
            GameboardModel.Instance.GetBuilding?.Invoke(Transform.ToTileCoordinates())?.OnPointerClick(data);
            return;
        }

        hopTime = 0;
        SoundSystem.RaiseAudio(HopSound, position: SceneObject);
        Model?.OnTap();
    }

    /// <summary>People get out of a moving truck.</summary>
    public void PopulationBurstReact(float duration)
    {
        flash = StartRoutine(Animations.FlashReact(Body, duration));
        GameboardModel.Instance.Sparkle?.Invoke(Transform.ToTileCoordinates());
    }

    public void Kill()
    {
        if (flash is { IsRunning: true })
        {
            flash.Stop();
            Animations.Flash(Body, 0);
        }

        CityMembrane.Instance?.RemoveHandler(this);
        Model = null;
    }
}
