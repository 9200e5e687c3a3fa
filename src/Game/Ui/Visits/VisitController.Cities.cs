using System.Numerics;
using Quarn.Core.QLogger;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Storage;
using Spirefold.Engine;

namespace Spirefold;

// How the host's city comes to the board, and the player's own comes back.
public sealed partial class VisitController
{
    /// <summary>Under this id are all of the game's own people.</summary>
    internal const long NpcHost = 1;

    private const int Slices = 10;

    /// <summary>The clouds stay closed for so long, or it would be a flash.</summary>
    private const float LeastSeconds = 1;

    /// <summary>To read that there was no way.</summary>
    private const float ReadSeconds = 2.5f;

    /// <summary>For an answer from the storage.</summary>
    private const float LongestWait = 10;

    private static readonly RecordName<ProtoNamedCoordinate> StartingFocus = new("VisitStartingCameraFocus");

    private readonly ProtoNpcCity? npcCity;
    private readonly Observable<float> loadingProgress = new();
    private (Vector2 Focus, float Zoom)? viewAtHome;
    private bool hasAnswer;
    private float secondsWaited;
    private float secondsBuilt;
    private int slicesLeft = Slices;

    /// <summary>The host's saved game, as it was when the journey began.</summary>
    public PlayerBlob? VisitingBlob { get; private set; }

    public CityData? VisitingCity { get; private set; }

    /// <summary>The host's saved game is on its way.</summary>
    public bool Loading { get; private set; } = true;

    /// <summary>There was no city to go to.</summary>
    public bool Failed { get; private set; }

    private async Task FindTown()
    {
        try
        {
            if (await ReadHost() is { } text)
            {
                var blob = new PlayerBlob(ModelRoot.Instance.ProtoDB, null);
                blob.Deserialize(text, throwIfBadJson: true);
                (VisitingBlob, VisitingCity) = (blob, blob.Cities.GetValueOrDefault(CityId));
            }
        }
        finally
        {
            Loading = false;
            if (npcCity is not null && VisitingCity is null)
            {
                Log<VisitController>.Error("Failed to load NPC city {0}", npcCity.id);
            }
        }
    }

    private async Task<string?> ReadHost()
    {
        if (npcCity is not null)
        {
            hasAnswer = true;
            return npcCity.Blob;
        }

        var id = new BlobId(new Pid(Host), PlayerBlob.GetBlobNameForBlobType(PlayerBlobType.Full));
        var answer = await ClientPackages.Instance.Storage.Service.GetBlob(id, BlobType.Regular);
        hasAnswer = answer is { IsSuccessful: true } or { ErrorValue: StorageError.DoesNotExist };
        return answer.IsSuccessful ? answer.Blob?.Blob : null;
    }

    private bool IsWaitingForTown() => Loading && (secondsWaited += Clock.Delta) < LongestWait;

    private bool TryLoadCity()
    {
        if (VisitingBlob is not { } blob || VisitingCity is not { } city)
        {
            Failed = true;
            return false;
        }

        // The streets of the own city are forgotten now, with all that they have earned since it was last banked.
        ModelRoot.Instance.CitySim.CollectAccumulatedGold();
        Board.Visit(blob, CityId, city, npcCity is null ? GameboardModel.VisitModeType.Neighbor : GameboardModel.VisitModeType.NPC);
        var database = ModelRoot.Instance.ProtoDB;
        if ((ProtoNpcCity.OfPlayer(database, Neighbour)?.Heart ?? StartingFocus.In(database)?.TileCoordinate) is { } focus)
        {
            Camera.SetCameraFocus(new Vector2(focus.X, focus.Z));
        }

        // Who looks at a large city from afar would see little of a village.
        Camera.MainCamera?.SceneObject.Get<GameboardCameraController>()?.HandleResetZoom();

        return true;
    }

    private void LoadHome()
    {
        Board.SendLike = null;
        UIContext.Instance.VisitBar?.Active = false;
        if (Board.Visiting)
        {
            Board.EndVisit();
            (secondsBuilt, slicesLeft) = (0, Slices);
        }

        if (viewAtHome is { } view)
        {
            viewAtHome = null;
            Camera.SetCameraFocus(view.Focus);
            Camera.Zoom.Value = view.Zoom;
        }
    }

    /// <summary>A frame behind the clouds. False when the city is complete.</summary>
    private bool IsBuilding()
    {
        secondsBuilt += Clock.Delta;
        if (slicesLeft > 0)
        {
            Board.LoadingSlice?.Invoke(slicesLeft);
            slicesLeft--;
        }

        loadingProgress.Value = MathF.Min(MathF.Min(secondsBuilt / (Failed ? ReadSeconds : LeastSeconds), 1), (Slices - slicesLeft) / (float)Slices);
        return loadingProgress.Value < 1 || Scenes.FindComponents<GameboardView>().Exists(static view => view.IsBusy);
    }
}
