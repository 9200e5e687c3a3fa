using Spirefold.Engine;

namespace Spirefold;

// What would make a frame late when the player first asks for it.
public sealed partial class GameComponent
{
    // A window that nobody sees draws nothing, and has nothing to wait for.
    private const int MostRehearsals = 100;

    // In tiles, where the camera sees all of them.
    private const float SampleDistance = 20;

    private static readonly RecordName<ProtoFTUE> FirstLesson = new("FTUEInitial1");
    private static readonly RecordName<ProtoBuilding> FirstHome = new("BuildingHomeBasic_1");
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

    /// <summary>The first lesson merges. What lights up then is made once, and waits in its pool.</summary>
    private static Task LightUpMergeTargets()
    {
        var (plan, board) = (Spirefold.ModelRoot.Instance.BuildModeModel, Spirefold.ModelRoot.Instance.GameboardModel);
        plan.BuildMode.Value = BuildModeModel.BuildModeType.MERGE;
        foreach (var index in board.Buildings)
        {
            plan.SwapPlanningMaterials?.Invoke(index, MaterialMapper.MaterialMapType.MERGE_TARGET);
            plan.GetMergeBuilding?.Invoke(index);
        }

        plan.RestorePlanningAllMaterials?.Invoke();
        plan.BuildMode.Value = BuildModeModel.BuildModeType.NONE;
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

    /// <summary>Draws the city, still behind the loading screen, and before it the first home in every look that a building can take on.</summary>
    private async Task WarmUpMergeLooks()
    {
        loadingScreen?.DrawWhatIsBehind();
        var samples = new SceneObject("Samples", UIContext.Instance.CityCamera?.SceneObject);
        foreach (var variation in BuildingAsset.GetBuildingAsset(FirstHome.In(ProtoDB)?.ConstructionData.BuildingAssetPath).Variations)
        {
            foreach (var look in Enum.GetValues<MaterialMapper.MaterialMapType>().Where(static l => l != MaterialMapper.MaterialMapType.GROUND_SPOT))
            {
                if (GameHelper.AddChild(samples, variation.Template) is { } sample)
                {
                    sample.Transform.LocalPosition = new((int)look - 5, 0, SampleDistance);
                    MaterialMapper.RemapMaterials(sample, look);
                }
            }

            await Breathe();
        }

        await Rehearse(new Rehearsal());
        samples.Destroy();
    }

    /// <summary>Draws a building's footprint, and all in the light on what is looked at.</summary>
    private async Task WarmUpLooks()
    {
        var plate = GameHelper.AddChild<StorageFootprintViewModel>(SceneObject, FindTemplate(FootprintPlate));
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
