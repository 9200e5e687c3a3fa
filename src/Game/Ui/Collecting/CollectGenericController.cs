using Spirefold.Engine;

namespace Spirefold;

/// <summary>Amounts that the player has got already. Their counters follow when the card has paid them out.</summary>
public sealed class CollectGenericController : CollectController
{
    private readonly Dictionary<string, int> currency;
    private bool isFrozen = true;

    private CollectGenericController(Dictionary<string, int> currency) => this.currency = currency;

    public override ToDoList.Priority Priority => ToDoList.Priority.StorePreview;

    /// <param name="currency">Amounts by currency. The wallet's counters are frozen until they are collected.</param>
    public static void Show(Dictionary<string, int> currency) => ToDoList.Add(new CollectGenericController(currency));

    public override void CollectNormal()
    {
        Thaw();
        Close();
    }

    /// <summary>A card that is closed before anything has left still pays out.</summary>
    public override void Cleanup()
    {
        base.Cleanup();
        Thaw();
    }

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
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
