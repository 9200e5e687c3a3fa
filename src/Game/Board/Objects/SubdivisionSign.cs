using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// The sign that sells a parcel. It says which city score opens it, and calls the player as soon as the city has that.
/// </summary>
public sealed class SubdivisionSign : ViewModelBase
{
    private const float EnlargedScale = 1.3f;

    private const float FocusSeconds = 0.5f;

    private static readonly RecordName<ProtoPrefab> PricePin = new("SubdivisionSignPick");
    private static readonly RecordName<ProtoPrefab> ReadyPin = new("UnlockGuitarPick");
    private static readonly RecordName<ProtoSound> SubdivisionReady = new("SubdivisionReady");
    private static readonly RecordName<ProtoSound> SubdivisionUnlock = new("SubdivisionUnlock");
    private static readonly RecordName<ProtoSound> Fireworks = new("Fireworks01");
    private static readonly TextName Num = new("Dialogs", "Num");
    private static readonly TextName ReadyTitle = new("Dialogs", "ForcedDialog_SubdivisionReady_Title");
    private static readonly TextName ReadyDescription = new("Dialogs", "ForcedDialog_SubdivisionReady_Desc");
    private static readonly TextName ShowMe = new("Dialogs", "ShowMe");
    private static readonly AssetName<Sprite> ReadyIcon = new("icon_expansion_ready");

    // Later land says on a tap what it asks for.
    private readonly Observable<bool> showsPrice = new(false);
    private bool alreadySeenReadyFlow;
    private SceneObject? readyEffect;

    public enum SignState
    {
        Locked = 0,

        /// <summary>The city's score was high enough when the sign was put up.</summary>
        Unlocked = 1,

        /// <summary>It has become so while the player watched.</summary>
        Newly_Unlocked = 2,

        /// <summary>Tapped. The land is on its way.</summary>
        Purchase = 3,
    }

    /// <summary>The pins over all land that can be taken.</summary>
    public static IEnumerable<Transform> ReadyPins =>
        GuitarPick.All.Where(static p => p.Owner?.Get<SubdivisionSign>()?.IsReady == true).Select(static p => p.Transform);

    /// <summary>What is seen of it.</summary>
    [Authored] public SceneObject? SignGO { get; set; }

    /// <summary>Shown as long as the parcel can be taken.</summary>
    [Authored] public SceneObject? ReadyVFX { get; set; }

    public SignState State { get; private set; }

    /// <summary>No other parcel asks for less.</summary>
    public bool IsNext => LandSubdivisionSystem.Instance.IsClosestUnlock(Transform.ToTileCoordinates().index);

    /// <summary>Empty on a board that is shown without the rest of the game.</summary>
    public string SignText => Parcel is not { } parcel || ClientPackages.InstanceOrNull is null ? "" : IsPremium ? "PREMIUM" : GameHelper.T2(Num, "num", GameHelper.FormatNumber(parcel.UnlockAmount));

    private bool IsReady => State is SignState.Unlocked or SignState.Newly_Unlocked;

    private bool IsPremium => Parcel?.LandType == SubdivisionType.Premium;

    private ProtoSubdivision? Parcel => LandSubdivisionSystem.Instance.GetSubdivision(Transform.ToTileCoordinates());

    /// <summary>The sign stands on the board. What could be taken before isn't announced.</summary>
    public void StartForGameboard(bool isReady)
    {
        alreadySeenReadyFlow = isReady;
        Show(isReady ? SignState.Unlocked : SignState.Locked);
        NotifyPropertyChanged(nameof(SignText));
    }

    /// <summary>The sign of the parcel that comes next is larger, and says what it asks for.</summary>
    public void ShowOrder()
    {
        if (SignGO != null)
        {
            SignGO.Transform.LocalScale = new Vector3(IsNext ? EnlargedScale : 1);
        }

        ChoosePrice();
    }

    public void UpdateState(bool isReady)
    {
        if (!isReady && State != SignState.Locked)
        {
            Show(SignState.Locked);
        }
        else if (isReady && State == SignState.Locked)
        {
            Show(SignState.Newly_Unlocked);
            Announce();
        }
    }

    /// <summary>Brings the camera to the sign.</summary>
    public void Focus()
    {
        if (this != null)
        {
            GameboardCameraSystem.Instance.LookAtMe(new Vector2(Transform.Position.X, Transform.Position.Z), FocusSeconds);
        }
    }

    /// <summary>The player takes the land.</summary>
    public void Purchase()
    {
        if (State != SignState.Purchase)
        {
            SoundSystem.RaiseAudio(SubdivisionUnlock);
            SoundSystem.RaiseAudio(Fireworks);
            Show(SignState.Purchase);
        }
    }

    /// <summary>The sign is taken off the board, and may come back for another parcel.</summary>
    public void Leave()
    {
        GuitarPick.Kill(SceneObject);
        RemoveReadyEffect();
    }

    protected override void OnAwake()
    {
        FeatureMonitoringSystem.Instance.Features.CollectionModified += OnFeaturesChanged;
        OnFeaturesChanged(null, null);
    }

    protected override void OnStart() => Initialize(null, null);

    protected override void OnDestroy()
    {
        FeatureMonitoringSystem.Instance.Features.CollectionModified -= OnFeaturesChanged;
        Leave();
        base.OnDestroy();
    }

    private void OnFeaturesChanged(object? sender, EventArgs? change) => ChoosePrice();

    /// <summary>A price means something once the player knows what it is paid with, and then that of the next parcel.</summary>
    private void ChoosePrice() => showsPrice.Value = IsNext && FeatureMonitoringSystem.Instance.IsFeatureUnlocked(ProtoFeature.CityScore);

    private void Show(SignState state)
    {
        State = state;
        NotifyPropertyChanged(nameof(State));
        ShowPin();
        PlayOrStopReadyParticles();
    }

    private void ShowPin()
    {
        GuitarPick.Kill(SceneObject);
        if (State == SignState.Purchase || Parcel is null)
        {
            return;
        }

        var kind = IsReady ? ReadyPin : PricePin;
        if (KvAssetManager.Load<SceneObject>(UIHelper.GetDialogData(kind)?.prefabPath ?? "") is { } template)
        {
            var pin = GuitarPick.Spawn(template);
            pin.isVisible = IsReady ? null : showsPrice;
            (pin.Owner, pin.Follow) = (SceneObject, SceneObject.Get<BuildingViewModel>()?.CoinAnchor?.SceneObject ?? SceneObject);
            pin.SceneObject.Get<SubdivisionSignPickViewModel>()?.Initialize(this);
        }
    }

    private void PlayOrStopReadyParticles()
    {
        if (!IsReady)
        {
            RemoveReadyEffect();
        }
        else if (readyEffect is null && ReadyVFX is not null)
        {
            readyEffect = ReadyVFX.Instantiate(SceneObject);
            readyEffect.Transform.ResetLocal();
        }
    }

    private void RemoveReadyEffect()
    {
        readyEffect?.Destroy();
        readyEffect = null;
    }

    private void Announce()
    {
        if (!alreadySeenReadyFlow && Parcel is { SkipAnnounce: false })
        {
            SoundSystem.RaiseAudio(SubdivisionReady);
            GenericForcedDialogController.Show(Focus, ReadyTitle.Key, ReadyDescription.Key, ShowMe.Key, ReadyIcon);
        }

        alreadySeenReadyFlow = true;
    }
}
