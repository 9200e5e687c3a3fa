using System.Collections;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Spirefold.Engine;

namespace Spirefold;

// The steps of the lesson, one after the other.
public sealed partial class FTUEController
{
    /// <summary>Until a counter that has just been unlocked is in its place.</summary>
    private const float SecondsToCounters = 0.6f;

    private IEnumerator Run()
    {
        foreach (var action in MakeActions())
        {
            if (action.Data.skip)
            {
                action.LeaveOut();
                continue;
            }

            if (aborted)
            {
                break;
            }

            // Until its player has a moment, he plays on as ever.
            if (action is not WaitForCalm)
            {
                HoldSaves();
            }

            if (IsSkipping || !Player.Flags.ContainsKey(LearnerFlag))
            {
                Try(action, static a => a.Skip());
            }

            if (action.IsComplete)
            {
                continue;
            }

            currentAction = action;
            Try(action, static a => a.Enter());
            for (var freeTime = 0f; !action.IsComplete;)
            {
                yield return null;
                if (suspended)
                {
                    continue;
                }

                FollowPlayer();
                subject?.Watch();
                freeTime = enabledUI is null ? freeTime + Clock.Delta : 0;
                if (aborted || IsSkipping || freeTime > LongestFreeWait)
                {
                    Try(action, static a => a.Skip());
                }
            }

            FinishCurrent();
        }

        UndoEverything();
        if (!restart && !aborted)
        {
            CompleteFTUE(Data.id).LogIfAnyErrors(Log<FTUEController>.Instance, "Completing a lesson");
            while (pendingComplete)
            {
                yield return null;
            }
        }

        Exit();
    }

    private List<ProtoActionController> MakeActions()
    {
        List<ProtoActionController> actions = [];
        foreach (var data in ProcessMacros(Data.actions))
        {
            var action = ProtoActionHelper.Create(data.actionType);
            action.Bind(this, data, actions.Count);
            actions.Add(action);
        }

        return actions;
    }

    /// <summary>Puts the steps of each macro in the place of the step that names it. A macro in a macro is none.</summary>
    private static IEnumerable<ProtoAction> ProcessMacros(ProtoAction[]? actions)
    {
        foreach (var action in actions.EmptyIfNull())
        {
            if (ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoActionSequenceMacro>(action.actionType ?? "") is not { } macro)
            {
                yield return action;
                continue;
            }

            foreach (var inner in macro.actions.EmptyIfNull())
            {
                var copy = inner.Clone();
                copy.skip |= action.skip;
                yield return copy;
            }
        }
    }

    /// <summary>The lesson's rewards come with it.</summary>
    private async Task CompleteFTUE(string ftueId)
    {
        pendingComplete = true;
        GameboardModel.Instance.FreezeWallet();
        try
        {
            await Processor.CommitAsync(new CompleteFTUE(ftueId, ModelRoot.Instance.TimeContext.Now));
            if (!IsSkipping)
            {
                ShowWhatItBrought();
            }
        }
        finally
        {
            GameboardModel.Instance.ThawWallet();
            pendingComplete = false;
        }

        try
        {
            await StatManager.TrackMilestone(ftueId, "1", ModelRoot.Instance, isRepeatingMilestone: false);
        }
        catch (Exception exception)
        {
            Log<FTUEController>.Error(exception, "Encountered an error running StatManager.TrackMilestone");
        }
    }

    /// <summary>Points and gems fly to their counters, out of the middle of the screen.</summary>
    private void ShowWhatItBrought()
    {
        var gifts = GrantHelper.GetGrantEntriesByGrantType(ModelRoot.Instance.ProtoDB, Data.RewardGrants.EmptyIfNull(), ProtoGrantItemType.Currency)
            .GroupBy(static g => g.Id!).ToDictionary(static g => g.Key, static g => g.Sum(static e => e.Amount));
        if (gifts.Count > 0)
        {
            new DooberWorker(gifts).Run(static _ => UIContext.Instance.HintRoot, minSeconds: 0, SecondsToCounters, postPauseSeconds: 0, callback: null);
        }
    }

    private void FinishCurrent()
    {
        var action = currentAction!;
        currentAction = null;
        Try(action, static a => a.Finish());
    }

    /// <summary>A step that fails is logged, and the lesson goes on with the next one.</summary>
    private void Try(ProtoActionController action, Action<ProtoActionController> call)
    {
        try
        {
            call(action);
        }
        catch (Exception exception)
        {
            Log<FTUEController>.Error(exception, "The step {0} of {1} failed.", action.Data.actionType, Data.id);
            action.GiveUp();
        }
    }
}
