using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

// Features that this game does not have. Who asks for them is told so; nothing here has any effect.

public sealed class GameBonusManager : Component
{
    public static GameBonusManager? Instance => null;

    public static bool IsAvailable => false;

    public static bool CurrentlyActive => false;

    public IEnumerator StartBonusMode() => Nothing.Steps();

    public IEnumerator CheckBonusState() => Nothing.Steps();
}

public sealed class NeighborBoostManager
{
    public static NeighborBoostManager Instance { get; } = new();

    public BoostInfo? PendingBoost => null;

    public void ConsumeBoost()
    {
    }

    public sealed class BoostInfo;
}

public static class CollectionsManager
{
    public static object? GetInstance() => null;

    public static int GetSavedBoxForLevel() => 0;
}

public static class MiniEventManager
{
    public static object? GetInstance() => null;

    public static bool IsTandrelBomb() => false;

    public static bool IsPumpkinBomb() => false;

    public static bool ShouldIncreaseScore() => false;

    public static bool ShouldIncreaseWands() => false;

    public static List<string> GetBombSettings() => [];

    public static int GetActiveMultiplier() => 0;

    public static void CheckForActiveEvent()
    {
    }
}

public static class GameStateManager
{
    public static bool DoesStartupFileExist() => false;

    public static void CreateStartUpFile(string startUpData)
    {
    }
}

public sealed class EoCCManager : Component
{
    public static bool InEoCCRegion => false;
}

public sealed class GameAchievementManager
{
    public static GameAchievementManager Instance { get; } = new();

    public void Add(string name, int count)
    {
    }

    public void Remove(string name, int count)
    {
    }

    public int GetCount(string name) => 0;
}

public sealed class LegendsManager
{
    public static bool UsingLegends => false;

    public bool UserTriggered { get; set; }

    public int BonanzaReduceColorCount { get; set; }

    public static LegendsManager? GetInstance() => null;

    public bool CanPerformLegendSpecial() => false;

    public bool AreLegendItemsCollectable() => false;

    public bool CanSpawnCollectItems() => false;

    public bool IsMeterFull() => false;

    public void SetMeterGoalCount(int count)
    {
    }

    public void IncrementLegendMeter()
    {
    }

    public IEnumerator ShowTandrelWheel(bool outOfMoves) => Nothing.Steps();
}

public sealed class LeaguesManager
{
    public static LeaguesManager Instance { get; } = new();

    public bool IsPowerupAvailable(string powerup) => false;
}

public static class AskForHelpManager
{
    public static bool IsHelpingFriend => false;
}

public static class PlayerAssistanceManager
{
    public static bool IsPlayerAidEnabled => false;

    public static int LevelAttemptsPlayerAid => 0;
}

public static class TuningManager
{
    public static bool TargetedAssistanceApplied => false;

    public static int GetDynamicTuningValue(string levelName) => 0;
}

public sealed class MapRegionManager : Component
{
    public static bool InEventRegion => false;

    public static bool IsLevelSelectActive => false;
}

public sealed class UnifiedEventManager
{
    public static UnifiedEventManager Instance { get; } = new();

    public bool InEventRegion => false;

    public object? GetEvent() => null;
}

public sealed class GameHardwareManager
{
    public static GameHardwareManager Instance { get; } = new();

    public void DismissUI()
    {
    }

    public void DisableBackButton()
    {
    }

    public void RevertBackButtonToItsPrevState()
    {
    }
}

public sealed class LevelLoadToaster : Component
{
    public bool IsWitch => false;

    public void PlayEarlyExit()
    {
    }

    public void Setup()
    {
    }
}

public static class UnifiedGatheringEvent
{
    public static void RaiseGatheringEvent(int amountGathered, string gatherType)
    {
    }

    public static void IncrementBonus(string gatherType)
    {
    }

    public static void SetHeroModeActive(bool active)
    {
    }
}

public static class VignetteFactory
{
    public static void CreateAvatarVignette(Transform tr, byte[] avatarBytes)
    {
    }

    public static void SetLayerAndMask(Transform tr, int layer)
    {
    }
}

public static class GameNotifications
{
    public static event Action? TandrelModeStarted;

    public static event Action? TandrelModeEnded;

    public static event Action? TranstionToRoomFromGame;

    public static void RaiseTandrelModeStarted() => TandrelModeStarted?.Invoke();

    public static void RaiseTandrelModeEnded() => TandrelModeEnded?.Invoke();

    public static void RaiseTransitionToRoomFromGame() => TranstionToRoomFromGame?.Invoke();

    public static void RaisePowerupBar()
    {
    }

    public static void RaisePowerupHide()
    {
    }

    public static void RaiseBannerFullyDone()
    {
    }

    public static void RaisePlayLevelEvent()
    {
    }
}

public sealed class UnifiedEventHelper;

public sealed class UnifiedWizardEvent;

public sealed class RewardsManager;

public sealed class SwapInterruptPopup;

public static class ModalDialog
{
    public static T? DoModal<T>()
        where T : class => null;

    public static void QueueModal<T>(StatParameters pm)
    {
    }

    public static IEnumerator WaitOnClose(object? dlg, object? results) => Nothing.Steps();

    public sealed class StatParameters;
}

internal static class Nothing
{
    public static IEnumerator Steps()
    {
        yield break;
    }
}
