using System.Collections;
using System.Numerics;
using MinigamePhysics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// The drop game. A ball swings above the board until a tap releases it, and what it hits pays. Where it lands multiplies that, and the next landing
/// there more. It falls in the simulation, in the board's own coordinates; this shows it.
/// </summary>
public sealed partial class MinigamePachinko : Minigame, IPointerClickHandler
{
    private const float GoodbyeSeconds = 2.5f;

    private PachinkoBoard board = null!;
    private MinigameCollisionSphere[] pegs = [];
    private MinigameTriggerCylinder[] zones = [];
    private UnluckyDrops? unluckyDrops;

    /// <summary>The ball that counts, and the one that is seen at first: on the way on which the player has released it.</summary>
    private PachinkoDrop main = null!;
    private PachinkoDrop easeIn = null!;

    private bool starting;
    private bool shouldStart;
    private bool done;
    private bool isOver;
    private float startTime;
    private float easeInTime;
    private (string Angle, int Seed) release;
    private int hits;

    /// <summary>What the player sees of the game.</summary>
    public enum State
    {
        Swinging,
        Dropping,
        Won,
        NothingWon,
    }

    [Authored] public MinigameBall? Ball { get; set; }

    [Authored] public int NumBalls { get; set; } = 5;

    /// <summary>Downwards, in the board's units.</summary>
    [Authored] public float Gravity { get; set; } = 120;

    /// <summary>In the player's own city.</summary>
    [Authored] public SceneObject? DefaultBumperA { get; set; }

    [Authored] public SceneObject? DefaultBumperB { get; set; }

    /// <summary>One for each currency, in another player's city.</summary>
    [Authored] public SceneObject[] Bumpers { get; set; } = [];

    /// <summary>How much of the purse a bumper with coins pays, so that it is worth something in a city of any size.</summary>
    [Authored] public float CoinShare { get; set; } = UsualCoinShare;

    /// <summary>How long the ball takes to its real place, when the release was moved to a better one.</summary>
    [Authored] public float EaseInDuration { get; set; } = 0.5f;

    [Authored] public string ReleaseSoundId { get; set; } = "";

    /// <summary>The ball comes back.</summary>
    [Authored] public string ReturnSoundId { get; set; } = "";

    /// <summary>Pictures of the balls that come after the one on the board.</summary>
    [Authored] public SceneObject[] WaitingBalls { get; set; } = [];

    /// <summary>Runs along with the ball, and lets it go.</summary>
    [Authored] public Animator? Keeper { get; set; }

    /// <summary>Where the keeper is.</summary>
    [Authored] public Transform? Player { get; set; }

    /// <summary>The day of the record.</summary>
    public int GetSalt => Read(SaltKey);

    public int GetBalls => Record is null ? 0 : NumBalls - Read(UsedBallsKey);

    public State GetState => starting ? State.Swinging : !done ? State.Dropping : TotalWinnings > 0 ? State.Won : State.NothingWon;

    public bool CanClose => !IsBusy;

    /// <summary>It still has to be said what to do.</summary>
    public bool IsFirstBall => starting && GetBalls == NumBalls;

    /// <summary>What the ball does is read while the first one swings and falls.</summary>
    public bool ShowsRules => GetBalls >= (IsBusy ? NumBalls - 1 : NumBalls);

    public float GetTimePercent => Math.Clamp(1 - NormalizedTime, 0, 1);

    /// <summary>All is played, and it has to be said where the winnings are.</summary>
    public bool SaysGoodbye => isOver && Host >= 1;

    /// <summary>Others come after the one on the board.</summary>
    public bool HasNextBall => CountWaitingBalls() > 0;

    protected override bool IsBusy => !starting || shouldStart || isOver;

    // Reputation isn't worth a ball.
    private int TotalWinnings => CurrencyOrder.Sum(id => Winnings.GetValueOrDefault(id)?.Value ?? 0);

    private int CitySeed => ModelRoot.Instance.CityScoreMonitoringSystem.CityScore.Value % (PachinkoPhysics.MaxSeed + 1);

    public void OnPointerClick(PointerEvent data) => OnTap();

    /// <summary>Releases the ball. It is paid for before it falls, and what falls is saved with it: a stop loses neither.</summary>
    public void OnTap()
    {
        if (GetState == State.NothingWon)
        {
            GotIt();
        }
        else if (starting && !shouldStart && startTime > 0 && GetBalls > 0)
        {
            var angle = PachinkoPhysics.GetAngle(startTime, PachinkoPhysics.UsualFrequency);
            release = unluckyDrops?.Fix(angle, CitySeed) ?? (angle, CitySeed);
            shouldStart = true;
            ConsumeBall(1);
            Track("drop", null, GetBalls);
        }
    }

    /// <summary>The board as it is in this city, with its bumpers.</summary>
    public PachinkoBoard MakeBoard()
    {
        PlaceBumpers(LocalPlayerInfo.Instance.Blob);
        return PachinkoBoard.Of(this);
    }

    /// <summary>The player knows that the ball comes back.</summary>
    public void GotIt()
    {
        if (GetState == State.NothingWon && !isReturning)
        {
            Restore();
        }
    }

    protected override void OnStart() => Startup();

    protected override void Startup()
    {
        var player = LocalPlayerInfo.Instance.Blob;
        var outcomes = GrantHelper.IsFeatureUnlocked(player, ProtoFeature.NormalMinigameOutcomes) ? ProtoMinigame?.InvalidOutcomes : ProtoMinigame?.UnluckyOutcomes;
        unluckyDrops = outcomes is null ? null : new UnluckyDrops(outcomes);
        board = MakeBoard();
        pegs = [.. SceneObject.GetAllBelow<MinigameCollisionSphere>(includeInactive: true)];
        zones = [.. SceneObject.GetAllBelow<MinigameTriggerCylinder>(includeInactive: true)];
        foreach (var peg in pegs)
        {
            InitWinnings(peg.Shape.Currency);
        }

        Restart();
        base.Startup();
        Track("start", null, 1);
    }

    protected override IEnumerable<MinigameResult> GetInitialStatePayload() =>
    [
        new() { id = SaltKey, amount = MinigameRollOver.GetMinigameSalt() },
        new() { id = UsedBallsKey },
        new() { id = ReleaseKey },
        .. Winnings.Keys.Select(static id => new MinigameResult { id = id }),
        .. zones.Select(static zone => MultiplierKey(zone.Shape.Id)).Distinct().Select(static id => new MinigameResult { id = id }),
    ];

    /// <summary>Offers the next ball. One that a stop has kept from landing falls again; after the last one the winnings are collected.</summary>
    protected override void Restore()
    {
        Restart();
        ShowScores();
        if (PendingRelease is { } pending)
        {
            release = pending;
            Release(pending);
        }
        else if (GetBalls < 1)
        {
            isOver = true;
            Ball?.SceneObject.Active = false;
            Keeper?.SetTrigger("CELEBRATE");
            StartRoutine(Leave());
        }

        NotifyPropertyChanged(nameof(GetBalls));
        ShowWaitingBalls();
        NotifyState();
    }

    protected override void OnUpdate()
    {
        if (!starting)
        {
            Drop(Clock.Delta);
        }
        else if (shouldStart)
        {
            Release((PachinkoPhysics.GetAngle(startTime, PachinkoPhysics.UsualFrequency), CitySeed));
        }
        else
        {
            startTime += Clock.Delta;
            easeIn.Swing(startTime, CitySeed);
        }
    }

    /// <summary>At home the winnings follow at once. A guest sees the host's town first.</summary>
    private IEnumerator Leave()
    {
        if (SaysGoodbye)
        {
            NotifyPropertyChanged(nameof(SaysGoodbye));
            yield return Engine.Wait.Seconds(GoodbyeSeconds);
        }

        ShowCollect();
    }

    private static string MultiplierKey(string zone) => "x" + zone;

    private static void Track(string phylum, string? family, int value) =>
        StatManager.TrackCount("game_action", "recreation", "stadium", phylum, family, ModelRoot.Instance.CityScoreText, value);

    private int Read(string key) => Record?.GetValueOrDefault(key)?.Value ?? 0;

    private void Restart()
    {
        (done, shouldStart, starting, startTime, easeInTime, hits) = (false, false, true, 0, 0, 0);
        MinigameTime = 0;
        main = new PachinkoDrop(board);
        main.PegPaid += OnPegPaid;
        easeIn = new PachinkoDrop(board with { Planes = [], Rails = [], Pegs = [], Zones = [] });
        foreach (var zone in zones)
        {
            zone.Initialize(Read(MultiplierKey(zone.Shape.Id)));
        }

        foreach (var amount in Winnings.Values)
        {
            amount.Value = 0;
        }

        Ball?.Initialize(easeIn.Ball, isNew: true);
        Ball?.SetEaseIn(default, 1);
        Keeper?.SetTrigger("RUNNING");
        NotifyState();
    }

    /// <param name="seen">As the player has released it.</param>
    private void Release((string Angle, int Seed) seen)
    {
        (starting, shouldStart) = (false, false);
        main.Release(release.Angle, release.Seed);
        easeIn.Release(seen.Angle, seen.Seed);
        Ball?.Initialize(main.Ball, isNew: false);
        Ball?.SetEaseIn(easeIn.Ball.position, 0);
        Keeper?.SetTrigger("CELEBRATE");
        Play(ReleaseSoundId);
        NotifyState();
    }

    private void Drop(float seconds)
    {
        if (done)
        {
            return;
        }

        main.Advance(seconds);
        MinigameTime = main.ElapsedTime;
        if (easeInTime < EaseInDuration)
        {
            easeInTime += seconds;
            easeIn.Advance(seconds);
            Ball?.SetEaseIn(easeIn.Ball.position, easeInTime / EaseInDuration);
        }

        NotifyPropertyChanged(nameof(GetTimePercent));
        if (main.IsDone)
        {
            End();
        }
    }

    private void OnPegPaid(int number)
    {
        var peg = pegs[number];
        AddWinnings(peg.Shape.Currency, peg.GetAmount);
        peg.Answer(this, PitchOf(hits++));
    }

    private void NotifyState()
    {
        NotifyPropertyChanged(nameof(GetState));
        NotifyPropertyChanged(nameof(CanClose));
        NotifyPropertyChanged(nameof(IsFirstBall));
        NotifyPropertyChanged(nameof(ShowsRules));
    }

    /// <summary>Each hit sounds a step higher. These never rub against the music.</summary>
    private static float PitchOf(int step)
    {
        ReadOnlySpan<int> degrees = [0, 1, 2, 4, 5];
        var highest = Math.Min(step, 12);
        return GameHelper.ShiftAudioPitch(degrees[highest % degrees.Length]) * (1 << (highest / degrees.Length));
    }

    private static void Play(string soundId)
    {
        if (soundId.Length > 0)
        {
            SoundSystem.RaiseAudio(soundId);
        }
    }
}
