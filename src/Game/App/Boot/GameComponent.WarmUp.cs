using Spirefold.Engine;

namespace Spirefold;

// What would make a frame late when the player first asks for it.
public sealed partial class GameComponent
{
    // A window that nobody sees draws nothing, and has nothing to wait for.
    private const int MostRehearsals = 100;

    private static readonly RecordName<ProtoPrefab> MergeDialog = new("Merge");
    private static readonly RecordName<ProtoPrefab> FootprintPlate = new("StorageFootprintPrefab");

    private static readonly RecordName<ProtoPrefab>[] Pins = [new("FrostingGuitarPick"), new("MergingGuitarPick"), new("FTUEMergingDescription"), new("AoEGuitarPick")];

    private static readonly RecordName<ProtoPrefab>[] MergeParts = [new("MergeHandlePrefab"), new("MergeHighlightPrefab"), FootprintPlate];

    private static Task FillPools()
    {
        var game = Spirefold.ModelRoot.Instance;
        var compass = FindTemplate(MergeDialog)?.Get<MergeModeViewModel>()?.MergeCompassPrefab;
        game.PrefabPool.Allocate(compass, Enum.GetValues<MergeCompassViewModel.Direction>().Length);
        Array.ForEach(Pins, pin => game.PrefabPoolPath.Allocate(UIHelper.GetDialogData(pin)?.prefabPath));
        return Task.CompletedTask;
    }

    /// <summary>What the player sees as soon as a building is held.</summary>
    private async Task LoadMergeParts()
    {
        foreach (var part in MergeParts)
        {
            FindTemplate(part);
            await Wait(0);
        }
    }

    /// <summary>Draws the city, a building's footprint, and both in the light on what is looked at, still behind the loading screen.</summary>
    private async Task WarmUpLooks()
    {
        loadingScreen?.DrawWhatIsBehind();
        var plate = GameHelper.AddChild<StorageFootprintViewModel>(SceneObject, FindTemplate(FootprintPlate));
        await Rehearse(new Rehearsal());
        GlobalShaderManager.Instance?.SetSpotLight(default, 1f, power: 1);
        await Rehearse(new Rehearsal(isForShaders: true));
        GlobalShaderManager.Instance?.SetSpotLight(default, 0f, power: 0);
        plate?.SceneObject.Destroy();
    }

    /// <summary>The city as the player will see it first, a part in each frame.</summary>
    private async Task Rehearse(Rehearsal rehearsal)
    {
        if (UIContext.Instance.CityCamera is not { } camera)
        {
            return;
        }

        camera.Rehearsal = rehearsal;
        for (var i = 0; i < MostRehearsals && !rehearsal.IsComplete; i++)
        {
            loadingScreen?.UpdateProgress(StartupTexts.LoadingBlob, (float)i / MostRehearsals);
            await Wait(0);
        }

        camera.Rehearsal = null;
    }

    private static SceneObject? FindTemplate(RecordName<ProtoPrefab> id) => KvAssetManager.Load<SceneObject>(UIHelper.GetDialogData(id)?.prefabPath);
}
