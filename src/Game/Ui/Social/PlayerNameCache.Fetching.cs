using System.Collections;
using Quarn.Core.QLogger;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Storage;
using Spirefold.Engine;

namespace Spirefold;

// The other players' saved games. They are fetched five at a time, and read one in a frame.
public sealed partial class PlayerNameCache
{
    private const int MaxRetrys = 2;

    private readonly PullQueue queue = new();
    private Routine? fetchingLoop;

    /// <summary>Everybody's scores are known.</summary>
    public bool AreContestsReady() => queue.IsEmpty && queue.CountKnown == DiscoveredPlayers.Count;

    /// <summary>Asks for everybody again: they may have gone on playing.</summary>
    public void ReloadAllPlayers()
    {
        queue.AddAllAgain(except: LocalPlayer);
        StartFetching();
    }

    /// <summary>Goes on where a service that didn't answer ended it.</summary>
    public void FetchMissingPlayers() => StartFetching();

    private void PullPlayer(long player)
    {
        if (queue.Add(player))
        {
            StartFetching();
        }
    }

    private void StartFetching()
    {
        if (fetchingLoop is null && !queue.IsEmpty)
        {
            fetchingLoop = GameComponent.Instance.StartRoutine(FetchNeighborBlobs());
        }
    }

    // After two failures in a row it ends. The next request begins anew.
    private IEnumerator FetchNeighborBlobs()
    {
        yield return null;
        for (var retries = MaxRetrys; !queue.IsEmpty && retries > 0;)
        {
            var players = queue.Next();
            var fetch = FetchNeighborBlobs(players);
            while (!fetch.IsCompleted)
            {
                yield return null;
            }

            if (fetch.Result is not { } games)
            {
                retries--;
                continue;
            }

            retries = MaxRetrys;
            foreach (var player in players)
            {
                Take(player, games.GetValueOrDefault(player));
                yield return null;
            }
        }

        fetchingLoop = null;
        OnPlayersLoaded?.Invoke();
    }

    /// <returns>By player; null when the service didn't answer.</returns>
    private static async Task<Dictionary<long, BlobDataResult>?> FetchNeighborBlobs(long[] players)
    {
        try
        {
            Pid[] ids = [.. players.Select(static p => new Pid(p))];
            var blobs = ids.Select(static id => new BlobId(id, PlayerBlob.GetBlobNameForBlobType(PlayerBlobType.Full)));
            var packages = ClientPackages.Instance;
            var answer = await packages.Storage.Service.GetBlobs(blobs, isAppend: false, deleteOnGet: false);
            if (!answer.IsSuccessful || ClientPackages.InstanceOrNull != packages)
            {
                return null;
            }

            foreach (var (id, summary) in await ModelRoot.Instance.PlayerSummaries.GetPlayerSummaries(ids))
            {
                Instance.Learn(id.Value, summary.Name);
            }

            return answer.Blobs!.ToDictionary(static b => b.Key.UserId.Value, static b => b.Value);
        }
        catch (Exception exception)
        {
            Log<PlayerNameCache>.Error(exception, "Other players can't be fetched.");
            return null;
        }
    }

    /// <summary>A name that came from elsewhere is newer.</summary>
    private void Learn(long player, string name)
    {
        if (player != LocalPlayer && GetPlayerName(player).Value == GetDefaultName(player))
        {
            SetPlayerName(player, name);
        }
    }

    private void Take(long player, BlobDataResult? fetched)
    {
        using var blob = new PlayerBlob(ModelRoot.Instance.ProtoDB, null);
        if (fetched is not null)
        {
            queue.Know(player);
            blob.HandleFetchResult(fetched);
        }
        else if (queue.Postpone(player))
        {
            return;
        }

        // The player at this device is known better here: an account may have changed meanwhile.
        if (player != LocalPlayer)
        {
            ProcessBlob(player, blob);
        }
    }

    private void ProcessBlob(long player, PlayerBlob blob)
    {
        UpdateRep(player, blob);
        var database = ModelRoot.Instance.ProtoDB;
        foreach (var (cityId, city) in blob.Cities)
        {
            GetPlayerMinigame(player, cityId).Value =
                city.TileDict.Values.Any(tile => database.GetDataByTypeAndId<ProtoBuilding>(tile.Id ?? "")?.MinigameData is not null);
        }
    }
}
