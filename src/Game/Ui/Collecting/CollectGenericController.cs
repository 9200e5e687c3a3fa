using Spirefold.Engine;

namespace Spirefold;

/// <summary>Amounts that the player has got already. Their counters follow when the card has paid them out.</summary>
public sealed class CollectGenericController : ModalController, ICollectController
{
    internal static readonly RecordName<ProtoPrefab> CollectDialog = new("CollectDialog");

    private readonly Dictionary<string, int> currency;
    private bool isShown;
    private bool isFrozen = true;

    private CollectGenericController(Dictionary<string, int> currency) => this.currency = currency;

    public override ToDoList.Priority Priority => ToDoList.Priority.StorePreview;

    public override RecordName<ProtoPrefab> ID => CollectDialog;

    protected override SceneObject? Root => UIContext.Instance.DialogRoot3;

    /// <param name="currency">Amounts by currency. The wallet's counters are frozen until they are collected.</param>
    public static void Show(Dictionary<string, int> currency) => ToDoList.Add(new CollectGenericController(currency));

    public void CollectClose() => Close();

    public void CollectNormal()
    {
        Thaw();
        Close();
    }

    public void CollectBonus() => CollectNormal();

    /// <summary>A card that is closed before anything has left still pays out.</summary>
    public override void Cleanup()
    {
        base.Cleanup();
        Thaw();
    }

    public override void Exit()
    {
        if (isShown)
        {
            isShown = false;
            UIRootViewModel.Instance?.ShowTaskAssistant();
        }

        base.Exit();
    }

    protected override void Initialize(SceneObject go)
    {
        isShown = true;
        UIRootViewModel.Instance?.HideTaskAssistant();
        InitializeOrExit<CollectViewModel>(go, viewModel => viewModel.InitializeForGeneric(this, currency));
    }

    private void Thaw()
    {
        if (isFrozen)
        {
            isFrozen = false;
            ModelRoot.Instance.GameboardModel.ThawWallet();
        }
    }
}
