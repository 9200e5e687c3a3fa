/*
 * Translates analytics events about a player's progress into tracker calls. Bind and Unbind attach
 * and detach the same four handlers and must get the same hooks object; binding twice would report
 * everything twice. Three handlers forward directly, while game actions are first checked against
 * the tracker's event definitions.
 */
using System.Globalization;
using Quarn.Core.QLogger;
using Quarn.Metrics.Analytics;

namespace Quarn.Metrics.UserAcquisition;

/// <summary>Passes the player's progress on to the tracker.</summary>
internal sealed class UserAcquisitionHooks(UATrackerBase tracker)
{
    public void Bind(AnalyticsHooksBase hooks)
    {
        hooks.LevelUp += LevelUp;
        hooks.FtueCompleted += CompleteFtue;
        hooks.TutorialCompleted += CompleteTutorial;
        hooks.GameAction += Act;
    }

    public void Unbind(AnalyticsHooksBase hooks)
    {
        hooks.LevelUp -= LevelUp;
        hooks.FtueCompleted -= CompleteFtue;
        hooks.TutorialCompleted -= CompleteTutorial;
        hooks.GameAction -= Act;
    }

    private void LevelUp(object? sender, LevelUpEventArgs args) => tracker.OnLeveledUp(args.Level);

    private void CompleteFtue(object? sender, FtueCompletedEventArgs args) => tracker.OnFTUECompleted();

    private void CompleteTutorial(object? sender, TutorialCompletedEventArgs args) => tracker.OnTutorialCompleted(args.TutorialName);

    private void Act(object? sender, GameActionEventArgs args)
    {
        // Games send many actions that have no tracker event, so this is an expected case that is
        // traced, not logged as an error.
        if (!tracker.HasEventDefinition(args.GameAction))
        {
            Log<UserAcquisitionHooks>.Trace(
                "No User Acquisition event was found for event name {0}, it will not be tracked via the User Acquisition SDK.", args.GameAction);
            return;
        }

        // Values have no names here, so their position becomes the key: "sword" and null turn into
        // key0 = "sword" and key1 = "". Reordering a game action's parameters therefore changes
        // what each key means.
        tracker.TrackCustomEvent(args.GameAction, args.Parameters.Select(static (value, i) =>
            KeyValuePair.Create(string.Create(CultureInfo.InvariantCulture, $"key{i}"), value ?? "")).ToList());
    }
}
