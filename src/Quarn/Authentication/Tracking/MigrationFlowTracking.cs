using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Track;

namespace Quarn.Authentication;

// Counts the steps of moving accounts here from the system before this one. The game has no such accounts.

public enum TrackMigrateState
{
    Assign = 0,
    Login = 1,
    Migrate = 2,
    Rollback = 3,
}

public enum TrackMigrateInfo
{
    Tarn9 = 0,
    Initiate = 1,
    Fail = 2,
    Fallback = 3,
    Success = 4,
    Qis = 5,
    None = 6,
}

public enum TrackMigrateSource
{
    Anon = 0,
    Fb = 1,
    Install = 2,
    None = 3,
}

public enum TrackMigrateAction
{
    View = 0,
    Click = 1,
    Success = 2,
    Fail = 3,
}

public abstract class MigrationFlowTrackingBase
{
    public abstract void MigrationStep(
        TrackMigrateState migrateState, TrackMigrateInfo migrateInfo, TrackMigrateSource migrateSource, string? contextOrError = null);

    public abstract void MigrationStep(TrackMigrateAction migrateAction, string? contextOrError = null);
}

/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class MigrationFlowTracking(TrackServiceBase trackService) : MigrationFlowTrackingBase
{
    public const string CounterMigrate = "qis_migration";

    private const string UnknownStep = "-3";

    private int sessionCounter = 1;

    public override void MigrationStep(
        TrackMigrateState migrateState, TrackMigrateInfo migrateInfo, TrackMigrateSource migrateSource, string? contextOrError = null) => Count(new(
        TrackText.Of(migrateState), TrackText.Of(migrateInfo), TrackText.Of(migrateSource), contextOrError, GetStep(migrateState, migrateInfo)));

    public override void MigrationStep(TrackMigrateAction migrateAction, string? contextOrError = null) => Count(new(
        "facebook_auth",
        "reconnect",
        TrackText.Of(migrateAction),
        contextOrError,
        migrateAction switch
        {
            TrackMigrateAction.View => "1",
            TrackMigrateAction.Click => "2",
            TrackMigrateAction.Success or TrackMigrateAction.Fail => "3",
            _ => TrackText.Unexpected(migrateAction, UnknownStep),
        }));

    private static string GetStep(TrackMigrateState state, TrackMigrateInfo info) => (state, info) switch
    {
        (TrackMigrateState.Assign, _) or (TrackMigrateState.Login, TrackMigrateInfo.Tarn9) => "1",
        (TrackMigrateState.Login, TrackMigrateInfo.Qis) => "",
        (TrackMigrateState.Migrate, TrackMigrateInfo.Initiate) => "2",
        (TrackMigrateState.Migrate, TrackMigrateInfo.Fail or TrackMigrateInfo.Success) => "3",
        (TrackMigrateState.Migrate, TrackMigrateInfo.Fallback) => "4",
        (TrackMigrateState.Rollback, _) => "5",
        (TrackMigrateState.Login or TrackMigrateState.Migrate, _) => TrackText.Unexpected(info, UnknownStep),
        _ => TrackText.Unexpected(state, UnknownStep),
    };

    private void Count(Taxonomy taxonomy) => trackService.LogCount(CounterMigrate, sessionCounter++, taxonomy).IgnoreErrors();
}
