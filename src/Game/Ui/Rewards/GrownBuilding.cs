using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Looks at a building that a reward has made better, or offers it out of the storage.</summary>
internal static class GrownBuilding
{
    private const float SecondsToLook = 0.5f;
    private const float SecondsToRead = 6;

    private static readonly TextName OutOfStorage = new("FTUE", "Grown_in_storage");

    public static void Show(ProtoBuilding building, SceneObject? placementVfx)
    {
        var (database, blob, camera) = (ModelRoot.Instance.ProtoDB, LocalPlayerInfo.Instance.Blob, GameboardCameraSystem.Instance);
        var chain = new List<string>();
        for (var level = building.GetBase(database); level is not null; level = level.GetUpgradeTo(database))
        {
            chain.Add(level.id);
        }

        var standing = blob.Cities.Values.SelectMany(static c => c.TileDict).FirstOrDefault(t => chain.Contains(t.Value.Id ?? ""));
        if (standing.Value is not null)
        {
            CameraMoves.ShowOne(GameboardHelper.GetCenter(new TileCoordinates(standing.Key), GameboardHelper.GetFootprint(standing.Value)), SecondsToLook);
            return;
        }

        if (chain.SelectMany(blob.BuildingStorage.GetEntriesForBuildingId).FirstOrDefault() is not { } stored)
        {
            return;
        }

        var free = ModelRoot.Instance.GameboardModel.FindOpenPlacementForBuilding(building, camera.FocusPoint.Value);
        MergeController.ShowStorageEntry(free.index, stored, placementVfx);
        GlobalShaderManager.Instance?.MergeFade.Value = 0;
        if (ToDoList.OuterController is null)
        {
            GameComponent.Instance.StartRoutine(Explain());
        }
    }

    private static IEnumerator Explain()
    {
        yield return GameComponent.Instance.StartRoutine(AdvisorToast.Say(OutOfStorage.Key, "advisor_trade", null, isModal: false, null, static () => { }));
        yield return Wait.Seconds(SecondsToRead);
        if (ToDoList.OuterController is null)
        {
            AdvisorToast.Hide();
        }
    }
}
