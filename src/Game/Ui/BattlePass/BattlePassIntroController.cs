using Spirefold.Engine;

namespace Spirefold;

/// <summary>Tells in a few words what a season is.</summary>
public sealed class BattlePassIntroController : DialogController
{
    private static readonly RecordName<ProtoPrefab> BattlePassIntroDialog = new("BattlePassIntroDialog");

    private readonly bool isFromFtue;

    private BattlePassIntroController(bool isFromFtue) => this.isFromFtue = isFromFtue;

    public override ToDoList.Priority Priority => ToDoList.Priority.MID;

    public override RecordName<ProtoPrefab> ID => BattlePassIntroDialog;

    protected override SceneObject? Root => UIContext.Instance.DialogRoot2;

    /// <param name="isFromFtue">A lesson opens it.</param>
    public static void Show(bool isFromFtue) => ToDoList.Add(new BattlePassIntroController(isFromFtue));

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<BattlePassIntroViewModel>(go, viewModel =>
        {
            viewModel.Initialize(null, [this]);
            if (isFromFtue)
            {
                SeasonStats.Track("ftue_dialog", "view", value: 1);
            }
            else
            {
                SeasonStats.Track("info", "click");
            }
        });
    }
}
