using System.Collections;
using System.Numerics;
using Spirefold.Engine;
using CollectReason = TransactionSystem.CollectCityCurrency.CollectReason;

namespace Spirefold;

/// <summary>A balloon full of coins. Each tap shakes some out; the last one bursts it, and its pilot flies on with a glider.</summary>
public sealed class HotAirBalloon : Critter
{
    private const string TapFlyoff = "CarTapFlyoff";

    /// <summary>Coins an hour up to which a balloon carries what its record says. Above, it carries as many times more: some three minutes of income.</summary>
    private const float SmallCity = 20_000;

    /// <summary>Over the envelope.</summary>
    private const float PinHeight = 1.4f;

    private const float FlashSeconds = 0.5f;
    private const float GliderSeconds = 0.2f;
    private const float ReactScale = 1.5f;
    private const int Turns = 3;

    private static readonly AssetName<SceneObject> Pin = new("BalloonGuitarPick");

    private static readonly int Dissolve = ShaderProperty.Id("_DissolveAmount");
    private static readonly int Pattern = ShaderProperty.Id("_BalloonProperties");
    private static readonly int Colors = ShaderProperty.Id("_ColorProperties");

    private float coinsForTap;
    private int taps;
    private bool canTap;

    [Authored] public MeshRenderer? Envelope { get; set; }

    [Authored] public SceneObject? Basket { get; set; }

    [Authored] public MeshRenderer? Glider { get; set; }

    [Authored] public SceneObject? TapEffect { get; set; }

    [Authored] public SceneObject? BurstEffect { get; set; }

    /// <summary>It is a glider now.</summary>
    public bool HasPopped { get; private set; }

    /// <summary>The colours of a balloon that thanks for a project.</summary>
    public bool UsePresetColors { get; set; }

    internal Quaternion Heading { get; set; } = Quaternion.Identity;

    /// <summary>The coins that a balloon brings to a city, all taps together.</summary>
    public static float DrawLoad(ProtoCritter balloon, CityEconomy economy) => balloon.Rewards is [var reward, ..]
        ? SharedRandom.Float(reward.RewardParam1, reward.RewardParam2) * Math.Max(1, economy.Rates.GetValueOrDefault(PlayerBlob.CurrencyCoinId) / SmallCity)
        : 0;

    public override void Init(ProtoCritter protoData)
    {
        base.Init(protoData);

        // The last tap counts three times.
        coinsForTap = MathF.Round(DrawLoad(protoData, CityEconomy.Instance) / (protoData.NumTaps + 2) / 10) * 10;
        PickColors();
        PlaySound(protoData.SpawnSfx);
        ShowPin(Pin, PinHeight);
        canTap = true;
    }

    public override void OnPointerClick(PointerEvent data)
    {
        if (!canTap)
        {
            return;
        }

        canTap = false;
        if (HasPopped)
        {
            var last = ProtoData.TapSfx?.LastOrDefault() ?? "";
            SoundSystem.RaiseAudio(last, freqMult: GameHelper.ShiftAudioPitch(taps - ProtoData.NumTaps));
        }
        else
        {
            PlaySound(ProtoData.TapSfx?.ElementAtOrDefault(taps));
        }

        taps++;
        Pay(GetGoldForTap(taps));
        var isLast = taps == ProtoData.NumTaps;
        if (isLast)
        {
            GuitarPick.Kill(SceneObject);
        }

        GameHelper.AddChild(SceneObject, isLast ? BurstEffect : TapEffect);
        StartRoutine(HasPopped ? ShakeGlider() : Spin(isLast));
    }

    /// <summary>Coins of a tap, the first one being 1. A glider has few, but more each time.</summary>
    public int GetGoldForTap(int tapNum)
    {
        var late = tapNum - ProtoData.NumTaps;
        return (int)(late switch
        {
            < 0 => coinsForTap,
            0 => 3 * coinsForTap,
            _ => Math.Min(late * 0.1f, 1) * coinsForTap * (ProtoData.NumTaps + 2) * 0.2f,
        });
    }

    internal void Leave() => System.OnBalloonExit(this);

    private protected override CritterAction ChooseAction() =>
        HasPopped ? new BalloonExitEscapeAction(this) : new BalloonAction(this, System.FindOppositePlace(Transform.LocalPosition));

    private void Pay(int coins)
    {
        if (coins <= 0)
        {
            return;
        }

        // The counter grows as they land, wherever the balloon is by then.
        var start = new SceneObject("Coins", UIContext.Instance.DooberRoot);
        start.Transform.Position = UIContext.Instance.GroundToCanvas(Transform.Position);
        new DooberWorker(new() { [PlayerBlob.CurrencyCoinId] = coins }).Run(_ => start, 0, 0, 0, start.Destroy);
        var sim = ModelRoot.Instance.CitySim;
        StatManager.TrackCount("game_action", HasPopped ? "glider" : "balloon", ProtoData.id, "click", null, sim.GetCityScore(), coins);
        sim.GrantCurrency(CollectReason.BALLOON_TAP, PlayerBlob.CurrencyCoinId, coins, isShown: false);
        GameboardModel.Instance.SpawnCityFlyoff?.Invoke(SceneObject, TapFlyoff, coins);
        sim.CollectAccumulatedGold();
    }

    /// <summary>Lights up and turns around itself; when it bursts, it also dissolves.</summary>
    private IEnumerator Spin(bool isLast)
    {
        for (var time = 0f; time < FlashSeconds; time += Clock.Delta)
        {
            var share = time / FlashSeconds;
            var eased = 1 - MathF.Pow(1 - share, 3);
            Envelope.Write(share, static (block, share) => block.SetVector(GlobalShaderManager.ID_FLASHCOLOR, new Vector4(1, 1, 1, 1 - share)), onlyInstanced: false);
            if (isLast)
            {
                Envelope.Write(share, static (block, share) => block.SetFloat(Dissolve, share), onlyInstanced: false);
            }

            Transform.LocalScale = new Vector3(ReactScale + ((1 - ReactScale) * share));
            Transform.LocalRotation = Heading * Angles.FromEuler(0, 360 * Turns * eased, 0);
            yield return null;
        }

        Envelope.Write(0f, static (block, _) => block.SetVector(GlobalShaderManager.ID_FLASHCOLOR, Vector4.Zero), onlyInstanced: false);
        Transform.LocalScale = Vector3.One;
        Transform.LocalRotation = Heading;
        if (isLast)
        {
            HasPopped = true;
            Envelope?.SceneObject.Active = false;
            Basket?.Active = false;
            Glider?.SceneObject.Active = true;
        }

        canTap = true;
    }

    private IEnumerator ShakeGlider()
    {
        yield return StartRoutine(Animations.ScaleAndFlashReact(Transform, Glider, GliderSeconds, ReactScale));
        canTap = true;
    }

    /// <summary>Stripes and checks of many kinds; the glider is of the same cloth.</summary>
    public void PickColors()
    {
        var pattern = SharedRandom.Int(0, 100) switch
        {
            var _ when UsePresetColors => new Vector4(8, 16, 1, 0),
            < 10 => new Vector4(8, 16, 1, 0),
            < 30 when SharedRandom.Int(2, 9) is var stripes => new Vector4(stripes, 2 * stripes, 1, 0),
            < 55 => new Vector4(SharedRandom.Int(1, 9), 1, 0, 0),
            < 80 => new Vector4(0, SharedRandom.Int(1, 17), 0, 0),
            _ => new Vector4(SharedRandom.Int(0, 9), SharedRandom.Int(1, 17), SharedRandom.Int(0, 2), 0),
        };
        var colors = UsePresetColors ? new Vector4(8, 0, 0, 0) : new Vector4(SharedRandom.Int(2, 9), SharedRandom.Int(0, 8), 0, 0);
        foreach (var cloth in (ReadOnlySpan<MeshRenderer?>)[Envelope, Glider])
        {
            cloth.Write((pattern, colors), static (block, look) =>
            {
                block.SetVector(Pattern, look.pattern);
                block.SetVector(Colors, look.colors);
            }, onlyInstanced: false);
        }
    }
}
