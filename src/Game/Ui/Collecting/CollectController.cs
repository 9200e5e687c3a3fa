using Spirefold.Engine;
using TransactionSystem;

namespace Spirefold;

/// <summary>Brings up the card that pays out amounts. However it ends, the screen is as it was before.</summary>
public abstract class CollectController : ModalController, ICollectController
{
    private static readonly RecordName<ProtoPrefab> CollectDialog = new("CollectDialog");

    private bool isShown;

    public override RecordName<ProtoPrefab> ID => CollectDialog;

    /// <summary>Whether the content has the card.</summary>
    protected static bool HasCard => UIHelper.GetDialogData(CollectDialog) is not null;

    protected override SceneObject? Root => UIContext.Instance.DialogRoot3;

    protected CollectViewModel? Card { get; private set; }

    public virtual void CollectClose() => Close();

    public void CollectCloseNow() => Close();

    public abstract void CollectNormal();

    public void CollectBonus() => CollectNormal();

    /// <summary>Escape collects too.</summary>
    public override bool OnBackButton()
    {
        Card?.OnCollect();
        return true;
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
        Card = go.GetBelow<CollectViewModel>(includeInactive: true);
    }

    /// <summary>Whatever becomes of it, the city goes on earning and the card closes.</summary>
    protected async Task Pay(Func<DateTimeOffset, Transaction> act)
    {
        try
        {
            await GameboardModel.Instance.BankThenCommitAsync(act);
        }
        finally
        {
            Close();
        }
    }
}
