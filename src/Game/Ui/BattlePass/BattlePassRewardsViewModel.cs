using System.Collections;
using System.Numerics;
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The way through the season: a cell for each step, and what is new since the player looked last. The last step is always in sight.</summary>
public sealed class BattlePassRewardsViewModel : ViewModelBase
{
    private const float PointsASecond = 60;

    /// <summary>After a long absence points arrive faster: until they have, rewards look as if they were still ahead.</summary>
    private const float MostSecondsOfPoints = 2;

    private const float SecondsAtTheEnd = 1;
    private const float SecondsToTheStart = 10;

    /// <summary>Points that a task has brought are on their way that long.</summary>
    private const float SecondsInFlight = 0.6f;

    private readonly Subscriptions subscriptions = new();

    /// <summary>Waits for a touch that ends the first look.</summary>
    private readonly Subscriptions touches = new();

    private readonly List<BattlePassTierViewModel> tierViewModels = [];
    private BattlePassDialogController? dialogController;
    private ProtoBattlePassTier[] tiers = [];
    private BattlePassSeasonData? seasonData;
    private CurrencyData? points;
    private Func<IEnumerator>? intro;
    private Routine? playing;
    private int shownTier;

    [Authored] public SceneObject? RewardTiersContainer { get; set; }

    [Authored] public SceneObject? LastTierContainer { get; set; }

    [Authored] public ScrollView? Scroll { get; set; }

    public bool IsPremiumPurchased => SeasonPass.IsOwned;

    public bool IsIapPurchaseEnabled => SeasonPass.CanCostMoney;

    public bool IsPremiumPurchaseable => SeasonPass.IsForSale;

    public string PassPrice => SeasonPass.Price;

    public float PassShareOfPrice => SeasonPass.ShareOfPrice;

    public bool CanPayPass => IsPremiumPurchaseable && PassShareOfPrice >= 1;

    public bool IsPassTooDear => IsPremiumPurchaseable && PassShareOfPrice < 1;

    /// <summary>Rewards of the second row that the pass would bring at once.</summary>
    public int RewardsAtOnce => tiers.Count(t => t.PointRequirement <= SeasonStats.Points);

    public bool OffersRewardsAtOnce => IsPremiumPurchaseable && RewardsAtOnce > 1;

    /// <summary>The step that the player is seen to work towards.</summary>
    public SceneObject? Here => tierViewModels.ElementAtOrDefault(shownTier)?.Node;

    /// <summary>What can be taken, or the player's own step: the next that can be taken when points arrive.</summary>
    private Transform FirstToSee => (tierViewModels.Find(static t => t.HasReady) ?? tierViewModels[shownTier]).Transform;

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        if (!ValidateArguments(models, out BattlePassDialogController? controller, out ProtoBattlePassTier[]? steps, out SceneObject? template, out BattlePassSeasonData? data, out CurrencyData? currency))
        {
            LogInvalidArguments();
            return;
        }

        subscriptions.Dispose();
        base.Initialize(parent, models);
        (dialogController, tiers, seasonData, points) = (controller, steps, data, currency);
        MakeCells(template);
        if (!ChooseIntro(wait: 0))
        {
            return;
        }

        var (flags, wallet) = (LocalPlayerInfo.Instance.Blob.Flags, LocalPlayerInfo.Instance.Blob.Wallet);
        subscriptions.Add(() => currency.Changed += OnPointsChanged, () => currency.Changed -= OnPointsChanged);
        subscriptions.Add(() => flags.CollectionModified += OnFlagChanged, () => flags.CollectionModified -= OnFlagChanged);
        subscriptions.Add(() => wallet.Changed += OnPurseChanged, () => wallet.Changed -= OnPurseChanged);
        NotifyAllPropertiesChanged();
        Play();
    }

    public void PurchasePremium()
    {
        if (!IsPremiumPurchased)
        {
            dialogController?.PurchasePremium();
        }
    }

    public void ShowUpsellDialog() => dialogController?.ShowUpsellDialog();

    /// <summary>Shows each step as the saved game has it.</summary>
    internal void Refill()
    {
        if (!IsDestroyed)
        {
            tierViewModels.ForEach(static t => t.Forget());
            Fill(points!.GetAmount());
        }
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Play();
    }

    protected override void OnDisable()
    {
        StopIntro();
        base.OnDisable();
    }

    protected override void OnDestroy()
    {
        subscriptions.Dispose();
        base.OnDestroy();
    }

    private void MakeCells(SceneObject template)
    {
        UIHelper.DestroyAllChildrenOf(RewardTiersContainer!.Transform);
        UIHelper.DestroyAllChildrenOf(LastTierContainer!.Transform);
        tierViewModels.Clear();
        for (var i = 0; i < tiers.Length; i++)
        {
            var cell = GameHelper.AddChild(i == tiers.Length - 1 ? LastTierContainer : RewardTiersContainer, template)!;
            var step = cell.Get<BattlePassTierViewModel>()!;
            step.Number = i + 1;
            tierViewModels.Add(step);
        }
    }

    /// <param name="wait">Before points are seen to arrive.</param>
    private bool ChooseIntro(float wait)
    {
        var (amount, seen) = (points!.GetAmount(), seasonData!.LastSeenProgress.Value);
        if (!BattlePassSeasonHelper.TryGetCurrentTierProgress(tiers, amount, out _, out _, out _, out _))
        {
            Log<BattlePassRewardsViewModel>.Error("No tiers with active progress");
            return false;
        }

        if (amount == 0 && seen < 0)
        {
            Fill(amount);
            intro = ScrollEndToStart;
            dialogController!.MarkProgressSeen();
        }
        else if (seen < amount)
        {
            var start = Math.Max(0, seen);
            Fill(start);
            intro = () => ProgressAnimation(start, amount, wait);
            dialogController!.MarkProgressSeen();
        }
        else
        {
            Fill(amount);
            intro = () => CenterOnRect(FirstToSee);
        }

        return true;
    }

    /// <summary>Each routine is played once; who comes back finds the player's step in the middle.</summary>
    private void Play()
    {
        if (intro is { } routine && IsActiveAndEnabled)
        {
            StopIntro();
            intro = () => CenterOnRect(FirstToSee);
            playing = StartRoutine(routine());
        }
    }

    // Whoever leaves in the middle finds a list that can be moved.
    private void StopIntro()
    {
        playing?.Stop();
        touches.Dispose();
        Scroll?.TakesInput = true;
    }

    private void Fill(int amount)
    {
        if (BattlePassSeasonHelper.TryGetCurrentTierProgress(tiers, amount, out shownTier, out var progress, out _, out _))
        {
            InitializeTierViewModels(shownTier, progress, amount);
        }
        else
        {
            Log<BattlePassRewardsViewModel>.Error("No tiers with active progress");
        }
    }

    /// <summary>A step's number stands in the middle of its piece of the way; the last one's at its end.</summary>
    private void InitializeTierViewModels(int currentTierIndex, float progress, int bppAmount)
    {
        var isPremium = IsPremiumPurchased;
        for (var i = 0; i < tierViewModels.Count; i++)
        {
            var isLast = i == tierViewModels.Count - 1;
            var fill = (i - currentTierIndex) switch
            {
                < -1 => 1,
                -1 => progress + 0.5f,
                0 when isLast => 2 * (progress - 0.5f),
                0 when i == 0 => progress * 0.5f,
                0 => progress - 0.5f,
                _ => 0,
            };
            tierViewModels[i].Show(dialogController!, tiers[i], Math.Clamp(fill, 0, 1), seasonData!, bppAmount, isPremium, isLast);
        }
    }

    private IEnumerator CenterOnRect(Transform rect)
    {
        yield return null;
        CenterOn(rect);
    }

    // The last step is outside the list.
    private void CenterOn(Transform cell)
    {
        if (Scroll != null)
        {
            Canvas.SettleLayout();
            Scroll.CenterOn(cell.Parent == RewardTiersContainer!.Transform ? cell : RewardTiersContainer.Transform.Children[^1]);
        }
    }

    /// <summary>Shows a new player all that there is to win. A touch ends it, and so does the wheel.</summary>
    private IEnumerator ScrollEndToStart()
    {
        yield return null;
        var list = Scroll!;
        list.TakesInput = false;
        list.NormalizedPosition = new Vector2(1, 0);
        var input = ModelRoot.Instance.InputSystem;
        var isTouched = false;
        touches.Add(() => input.AnyTouch += OnTouch, () => input.AnyTouch -= OnTouch);
        yield return Engine.Wait.Seconds(SecondsAtTheEnd);
        while (ToDoList.Controller is not BattlePassDialogController)
        {
            yield return null;
        }

        for (var t = 0f; t < 1 && !isTouched && Input.Wheel == 0; t += Clock.Delta / SecondsToTheStart)
        {
            list.NormalizedPosition = new Vector2((1 + MathF.Cos(t * MathF.PI)) / 2, 0);
            yield return null;
        }

        list.NormalizedPosition = Vector2.Zero;
        touches.Dispose();
        list.TakesInput = true;

        void OnTouch(PointerEvent data) => isTouched = true;
    }

    private IEnumerator ProgressAnimation(int start, int end, float wait)
    {
        yield return null;
        CenterOn(FirstToSee);
        yield return Engine.Wait.Seconds(wait);
        var speed = Math.Max(PointsASecond, (end - start) / MostSecondsOfPoints);
        for (float shown = start; shown < end; shown = Math.Min(end, shown + (speed * Clock.Delta)))
        {
            Fill((int)shown);
            yield return null;
        }

        Fill(end);
    }

    private void OnPointsChanged(CurrencyDataEvent change)
    {
        if (ChooseIntro(SecondsInFlight))
        {
            NotifyAllPropertiesChanged();
            Play();
        }
    }

    private void OnPurseChanged(CurrencyDataEvent change)
    {
        NotifyPropertyChanged(nameof(PassShareOfPrice));
        NotifyPropertyChanged(nameof(CanPayPass));
        NotifyPropertyChanged(nameof(IsPassTooDear));
    }

    private void OnFlagChanged(object? sender, ObservableDictionary<string, int>.ModifiedEventArgs change)
    {
        if (change.Key == BattlePassSeasonHelper.PremiumBattlePassGrantEntryFlag)
        {
            Refill();
            NotifyAllPropertiesChanged();
            Play();
        }
    }
}
