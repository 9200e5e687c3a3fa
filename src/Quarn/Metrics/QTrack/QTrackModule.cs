using Quarn.Core.ErrorHandling;
using Quarn.Core.QLogger;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.QTrack;

namespace Quarn.Metrics.QTrack;

/// <summary>Takes the records of one family, and hands them to the tracking service.</summary>
public class QTrackModule<T>(QTrackSharedState sharedState)
    where T : QTrackEvent
{
    protected QTrackSharedState SharedState { get; } = sharedState;

    /// <summary>False, and a log line, when the record was refused.</summary>
    public virtual bool LogEvent(T? record)
    {
        if (!Preconditions.True(SharedState.HasStarted, "LogEvent has been called before AppStarted") | !Preconditions.NotNull(record, typeof(T).Name))
        {
            return false;
        }

        try
        {
            Log<QTrackModule<T>>.Trace("LogEvent with {0} called", record!.GetType().Name);
            SharedState.TrackService.LogEvent(record.ToTrackEvent()).DiscardErrors();
            return true;
        }
        catch (Exception exception)
        {
            Log<QTrackModule<T>>.Error(exception, "LogEvent failed");
            return false;
        }
    }
}
