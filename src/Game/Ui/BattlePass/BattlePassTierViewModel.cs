using System.Collections;
using AdvancedTweenToolkit;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A step of the season: its piece of the way, and its two rewards.</summary>
public sealed class BattlePassTierViewModel : ViewModelBase
{
    private const float SecondsOfGlow = 1.2f;
    private const float ShareBesideNumber = 0.56f;

    // Beyond it the next step's piece of the way would lie over the player.
    private const float LastPlace = 0.86f;

    private static readonly RecordName<ProtoSound> BattlePassMeterIncreaseSoundId = new("Battlepass_MeterIncrease");
    private static readonly RecordName<ProtoSound> BattlePassTierUnlockSoundId = new("Battlepass_TierUnlock");

    private ProtoBattlePassTier? tier;
    private (int Flags, bool IsReached, bool IsPremium) shown;
    private Routine? glow;

    [Authored] public BattlePassTierRewardViewModel? FreeReward { get; set; }

    [Authored] public BattlePassTierRewardViewModel? PremiumReward { get; set; }

    /// <summary>Rings when the player gets here.</summary>
    [Authored] public AdvancedTweenClip? ProgressCompleteTweenClip { get; set; }

    /// <summary>The number on the way.</summary>
    [Authored] public SceneObject? Node { get; set; }

    /// <summary>How much of its piece lies behind the player.</summary>
    public float TierProgress { get; private set; }

    public int TierBpRequirement => tier?.PointRequirement ?? 0;

    public bool TierRequirementReached { get; private set; }

    public bool HasReady => FreeReward?.IsCollectable == true || PremiumReward?.IsCollectable == true;

    public bool IsLastTier { get; private set; }

    public bool ShouldShowProgressVfx { get; private set; }

    public bool IsCurrentTier => TierProgress is > 0 and < 1;

    /// <summary>How much of the way is drawn. The player never stands on a number, but before or behind it.</summary>
    public float Way => TierProgress switch
    {
        0.5f or >= 1 => TierProgress,
        > 0.5f => LastPlace - ((1 - TierProgress) * 2 * (LastPlace - (1 - (ShareBesideNumber / 2)))),
        _ => TierProgress * ShareBesideNumber,
    };

    public bool IsBetween => IsCurrentTier && TierProgress != 0.5f;

    /// <summary>From 1.</summary>
    public int Number { get; set; }

    /// <summary>Does nothing when all is shown already: it is asked in each frame while points arrive.</summary>
    internal void Show(BattlePassDialogController controller, ProtoBattlePassTier step, float fill, BattlePassSeasonData seasonData, int points, bool isPremium, bool isLast)
    {
        var state = (seasonData.TierFlags.GetValueOrDefault(step.id), points >= step.PointRequirement, isPremium);
        if (!IsInitialized || tier != step || fill != TierProgress || state != shown)
        {
            shown = state;
            Initialize(null, [controller, step, fill, seasonData, points, isPremium, isLast]);
        }
    }

    /// <summary>A reward that was refused still looks as if it were taken: all is shown anew the next time.</summary>
    internal void Forget() => tier = null;

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        var before = IsInitialized ? TierProgress : (float?)null;
        if (models is not [BattlePassDialogController controller, ProtoBattlePassTier step, float fill, BattlePassSeasonData seasonData, int points, bool isPremium, bool isLast])
        {
            LogInvalidArguments();
            return;
        }

        base.Initialize(parent, models);
        (tier, TierProgress, IsLastTier, TierRequirementReached) = (step, fill, isLast, points >= step.PointRequirement);
        Offer(FreeReward!, step.FreeGrant, isPremiumReward: false);
        Offer(PremiumReward!, step.PremiumGrant, isPremiumReward: true);
        ShouldShowProgressVfx = IsCurrentTier && before < fill;
        NotifyAllPropertiesChanged();
        if (before is { } last)
        {
            React(last);
        }

        glow?.Stop();
        if (ShouldShowProgressVfx)
        {
            glow = StartRoutine(HideProgressVfx());
        }

        void Offer(BattlePassTierRewardViewModel slot, ProtoGrantEntry? grant, bool isPremiumReward)
        {
            var isLocked = !TierRequirementReached || (isPremiumReward && !isPremium);
            var flag = isPremiumReward ? BattlePassSeasonData.TierFlag.PremiumCollected : BattlePassSeasonData.TierFlag.FreeCollected;
            var collect = () => controller.CollectTierReward(step.id, isPremiumReward, slot.SceneObject);
            slot.Initialize(this, [controller, isLocked, !isLocked && !seasonData.IsTierFlagSet(step.id, flag), grant, collect, isPremium, isPremiumReward]);
        }
    }

    private void React(float before)
    {
        if (before < 0.5f && TierProgress >= 0.5f)
        {
            ProgressCompleteTweenClip?.Play(false);
            if (TierProgress < 1 && TierProgress - before < 0.5f)
            {
                SoundSystem.RaiseAudio(BattlePassTierUnlockSoundId);
            }
        }

        if (IsCurrentTier && before < TierProgress)
        {
            SoundSystem.RaiseAudio(BattlePassMeterIncreaseSoundId);
        }
    }

    private IEnumerator HideProgressVfx()
    {
        yield return Engine.Wait.Seconds(SecondsOfGlow);
        ShouldShowProgressVfx = false;
        NotifyPropertyChanged(nameof(ShouldShowProgressVfx));
    }
}
