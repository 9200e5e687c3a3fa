using Quarn.Core.Util;
using Quarn.Core.Util.Storage;

namespace Quarn.Qdk.Services.Track;

/// <summary>Keeps the events of one queue of <see cref="BatchedTrackService"/> in the preferences, for a device without files of its own.</summary>
/// <remarks>Offered to other programs: the game's events are in files.</remarks>
public sealed class PreferencesTrackStorage(PreferencesBase prefs, JsonTrackCallFactory trackCallFactory, string storagePrefix, BatcherSettings batcherSettings)
    : PreferencesJobStorage<TrackEventBase>(
        prefs, JobJournal<TrackEventBase>.MakeStorageSettings(batcherSettings), storagePrefix + "PreferencesTrackStorage-", new TrackJobSerializer(trackCallFactory));
