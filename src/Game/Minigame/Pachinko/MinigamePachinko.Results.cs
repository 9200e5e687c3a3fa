using System.Collections;
using System.Globalization;
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>What the balls win: shown beside the ball, multiplied where it lands, and saved.</summary>
public sealed partial class MinigamePachinko
{
    /// <summary>In the record, the ball that is paid for and hasn't landed: 0 for none.</summary>
    private const string ReleaseKey = "_r";

    private const int Seeds = PachinkoPhysics.MaxSeed + 1;

    private bool hasScores;
    private bool isReturning;

    [Authored] public SceneObject? ScorePrefab { get; set; }

    /// <summary>What all balls have won.</summary>
    [Authored] public SceneObject? ScoreAnchor { get; set; }

    /// <summary>A smaller row, for the ball on its way.</summary>
    [Authored] public SceneObject? ResultPrefab { get; set; }

    /// <summary>What the points on the board are for.</summary>
    [Authored] public SceneObject? UseAnchor { get; set; }

    [Authored] public SceneObject? UsePrefab { get; set; }

    /// <summary>What this ball has won; it goes with the ball.</summary>
    [Authored] public SceneObject? ResultsAnchor { get; set; }

    [Authored] public CanvasRect? ResultsNode { get; set; }

    [Authored] public CanvasGroup? ResultsCanvas { get; set; }

    /// <summary>Where a zone's multiplier comes to, beside what it multiplies.</summary>
    [Authored] public CanvasRect? LabelTargetAnchor { get; set; }

    /// <summary>Where particles of a zone fly.</summary>
    [Authored] public Transform? PfxTarget { get; set; }

    [Authored] public string SmallerPfxSoundId { get; set; } = "";

    [Authored] public string BiggerPfxSoundId { get; set; } = "";

    /// <summary>From here on the crowd jumps.</summary>
    [Authored] public int MultiplierThreshold { get; set; } = 4;

    [Authored] public Animator? Crowd { get; set; }

    // Over 0..1 of their time.

    [Authored] public Curve ResultX { get; set; } = Curve.Line(0, 0, 1, 1);

    [Authored] public Curve ResultY { get; set; } = Curve.Line(0, 0, 1, 1);

    [Authored] public Curve ResultScale { get; set; } = Curve.Line(0, 0, 1, 1);

    [Authored] public Curve ResultNodeScaleIn { get; set; } = Curve.Constant(1);

    [Authored] public Curve ResultNodeScaleOut { get; set; } = Curve.Constant(1);

    [Authored] public Curve ResultNodeAlphaOut { get; set; } = Curve.Line(0, 1, 1, 0);

    [Authored] public Curve RevealScale { get; set; } = Curve.Line(0, 0, 1, 1);

    [Authored] public float ResultAnimationSeconds { get; set; } = 1;

    [Authored] public float ResultPauseSeconds { get; set; } = 0.5f;

    [Authored] public float ResultRollupSeconds { get; set; } = 1;

    [Authored] public float ResultDurationSeconds { get; set; } = 1;

    [Authored] public float ResultOffscreenSeconds { get; set; } = 1;

    /// <summary>The ball carries something.</summary>
    public bool HasWinnings => Winnings.Values.Any(static amount => amount.Value > 0);

    private (string Angle, int Seed)? PendingRelease => Read(ReleaseKey) - 1 is >= 0 and var code
        ? ((code / Seeds / 10f).ToString("0.0", CultureInfo.InvariantCulture), code % Seeds)
        : null;

    /// <summary>Whether such a record has no ball left, and none on its way.</summary>
    public bool IsOver(IReadOnlyDictionary<string, Observable<int>> record) =>
        record.GetValueOrDefault(UsedBallsKey)?.Value >= NumBalls && record.GetValueOrDefault(ReleaseKey)?.Value is null or 0;

    /// <summary>The ball has landed.</summary>
    public override void End()
    {
        if (done)
        {
            return;
        }

        done = true;
        var zone = Array.Find(zones, zone => zone.Shape == main.Zone)!;
        NotifyState();
        if (TotalWinnings < 1)
        {
            Play(ReturnSoundId);
            isReturning = true;
            ConsumeBall(-1);
        }
        else
        {
            zone.SetResult(true);
            GameComponent.Instance.StartRoutine(Celebrate(zone));
            GameComponent.Instance.StartRoutine(Count(zone));
        }
    }

    public override void AddWinnings(string id, int delta)
    {
        base.AddWinnings(id, delta);
        NotifyPropertyChanged(nameof(HasWinnings));
    }

    protected override void OnLateUpdate()
    {
        if (done || Ball == null)
        {
            return;
        }

        ResultsNode?.Position = Ball.Transform.Position with { Z = 0 };
        if (starting && Player != null)
        {
            // Towards where the ball swings, and a little towards the viewer.
            var way = Ball.Place.X - Player.LocalPosition.X;
            Player.LocalPosition = Player.LocalPosition with { X = Ball.Place.X };
            Keeper?.Transform.LocalEulerAngles = new Vector3(0, 180 - Math.Clamp(way * 20, -60, 60), 0);
        }
    }

    private static int CodeOf((string Angle, int Seed) release) =>
        1 + ((int)MathF.Round(float.Parse(release.Angle, CultureInfo.InvariantCulture) * 10) * Seeds) + release.Seed;

    /// <param name="delta">-1 gives it back.</param>
    private void ConsumeBall(int delta) => AddWinnings(null, new Dictionary<string, int> { [UsedBallsKey] = delta, [ReleaseKey] = delta * CodeOf(release) }, OnBallConsumed);

    private void OnBallConsumed()
    {
        isReturning = false;
        NotifyPropertyChanged(nameof(GetBalls));
        ShowWaitingBalls();
    }

    // The one that swings is paid for when the player lets it go.
    private int CountWaitingBalls() => GetBalls - (starting && !shouldStart ? 1 : 0);

    private void ShowWaitingBalls()
    {
        foreach (var (i, ball) in WaitingBalls.Index())
        {
            ball.Active = i < CountWaitingBalls();
        }

        NotifyPropertyChanged(nameof(HasNextBall));
    }

    private void ShowScores()
    {
        if (hasScores || ScoreAnchor == null || ResultsAnchor == null)
        {
            return;
        }

        hasScores = true;
        foreach (var id in CurrencyOrder.Append(PlayerBlob.Inventory_Rep_ID).Where(Winnings.ContainsKey))
        {
            GameHelper.AddChild(ScoreAnchor, ScorePrefab)?.Get<MinigameScore>()?.Initialize(id, Record![id], ResultDurationSeconds);
            GameHelper.AddChild(ResultsAnchor, ResultPrefab)?.Get<MinigameScore>()?.Initialize(id, Winnings[id], 0);
        }

        // However many it will be.
        PointsUse.ShowAll(UseAnchor, UsePrefab, CurrencyOrder.Where(Winnings.ContainsKey).Select(static id => KeyValuePair.Create(id, int.MaxValue)));
    }

    /// <summary>A zone's particles, more of them with a higher multiplier.</summary>
    private IEnumerator Celebrate(MinigameTriggerCylinder zone)
    {
        const float Most = 25;
        var multiplier = zone.GetMultiplier;
        Play(multiplier < MultiplierThreshold ? SmallerPfxSoundId : BiggerPfxSoundId);
        if (multiplier >= MultiplierThreshold)
        {
            Crowd?.SetTrigger("cheer");
        }

        if (zone.TriggerPfx is not { } effect)
        {
            yield break;
        }

        var share = Math.Min(multiplier / Most, 1);
        (effect.Rate, effect.ConeAngle) = (float.Lerp(10, 30, share), float.Lerp(2, 10, share));
        if (PfxTarget != null)
        {
            effect.Transform.LookAt(PfxTarget.Position);
        }

        effect.SceneObject.Active = true;
        while (!effect.IsDestroyed && effect.ParticleCount < multiplier)
        {
            yield return null;
        }

        if (!effect.IsDestroyed)
        {
            effect.Rate = 0;
        }
    }

    /// <summary>The multiplier joins what the ball has won, the product is saved, and goes to what was won before.</summary>
    private IEnumerator Count(MinigameTriggerCylinder zone)
    {
        var multiplier = zone.GetMultiplier;
        var won = Winnings.ToDictionary(static w => w.Key, static w => w.Value.Value);
        foreach (var (id, amount) in won)
        {
            Track("collect", $"{id}:{amount}", GetBalls);
        }

        var label = zone.Label;
        float labelScale = ModelRoot.Instance.ProtoDB.GetSetting(Settings.MinigameLabelScale);
        Vector3 start = label?.Position ?? default, stop = LabelTargetAnchor?.Position ?? start;
        yield return Animate(ResultAnimationSeconds, u =>
        {
            var smooth = u * u * (3 - (2 * u));
            ResultsNode?.LocalScale = new Vector3(ResultNodeScaleIn.Evaluate(u));
            label?.Position = start + new Vector3((stop.X - start.X) * ResultX.Evaluate(smooth), (stop.Y - start.Y) * ResultY.Evaluate(smooth), 0);
            label?.LocalScale = new Vector3(1 + ((labelScale - 1) * ResultScale.Evaluate(smooth)));
        });
        yield return Engine.Wait.Seconds(ResultPauseSeconds);
        yield return Animate(ResultRollupSeconds, u => ShowWinnings(won, 1 + ((multiplier - 1) * u)));
        if (IsDestroyed)
        {
            yield break;
        }

        var isSaved = false;
        AddWinnings(
            won.ToDictionary(static w => w.Key, w => w.Value * multiplier),
            new Dictionary<string, int> { [MultiplierKey(zone.Shape.Id)] = 1, [ReleaseKey] = -CodeOf(release) },
            () => isSaved = true);

        // The next ball there is worth more.
        zone.SetMultiplier(multiplier + zone.Shape.Increment);
        label?.Position = start;
        yield return Animate(ResultDurationSeconds / 2, u => label?.LocalScale = new Vector3(RevealScale.Evaluate(u)));
        while (!isSaved && !IsDestroyed)
        {
            yield return null;
        }

        var (from, to) = (ResultsNode?.Position ?? default, ScoreAnchor?.Transform.Position ?? default);
        yield return Animate(ResultOffscreenSeconds, u =>
        {
            ResultsNode?.Position = Vector3.Lerp(from, to, u * u);
            ResultsNode?.LocalScale = new Vector3(ResultNodeScaleOut.Evaluate(u));
            ResultsCanvas?.Alpha = ResultNodeAlphaOut.Evaluate(u);
        });
        if (!IsDestroyed)
        {
            Restore();
            ResultsNode?.LocalScale = Vector3.One;
            ResultsCanvas?.Alpha = 1;
            NotifyPropertyChanged(nameof(HasWinnings));
        }
    }

    private void ShowWinnings(Dictionary<string, int> won, float factor)
    {
        foreach (var (id, amount) in won)
        {
            Winnings[id].Value = (int)(amount * (double)factor);
        }
    }

    /// <summary>The last moment is shown in any case.</summary>
    private IEnumerator Animate(float seconds, Action<float> show)
    {
        for (var time = 0f; time < seconds && !IsDestroyed; time += Clock.Delta)
        {
            show(time / seconds);
            yield return null;
        }

        if (!IsDestroyed)
        {
            show(1);
        }
    }
}
