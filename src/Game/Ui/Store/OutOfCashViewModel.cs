using EntryConfig = Spirefold.StorePanelEntryViewModel.EntryConfig;

namespace Spirefold;

/// <summary>How many gems are missing, and where they come from.</summary>
public sealed class OutOfCashViewModel : ViewModelBase
{
    private OutOfCashDialogController? controller;

    public IReadOnlyList<EntryConfig> CashStoreEntries { get; private set; } = [];

    /// <summary>Only where a device sells them.</summary>
    public bool HasOffers => CashStoreEntries.Count > 0;

    public string Missing => GameHelper.FormatNumber(controller?.MissingCashAmount ?? 0);

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        if (ValidateArguments(models, out OutOfCashDialogController? dialog, out ProtoStoreEntry[]? entries))
        {
            controller = dialog;
            base.Initialize(parent, models);
            CashStoreEntries = [.. entries.Select(e => new EntryConfig(dialog, e))];
            NotifyAllPropertiesChanged();
        }
    }

    public void ShowProjects() => controller?.ShowProjects();

    public void Close() => controller?.OnBackButton();
}
