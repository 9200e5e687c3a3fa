using System.Globalization;

namespace Spirefold;

/// <summary>How many crates wait to be opened, and the way to them.</summary>
public sealed class LootPackButtonViewModel : ViewModelBase
{
    private readonly Subscriptions subscriptions = new();
    private StorePanelController? controller;
    private ObservableDictionary<string, int>? lootPacks;
    private int holders;

    public int Count => lootPacks?.Values.Sum() ?? 0;

    public bool ShowCount => Count > 0;

    public string CountLabel => Count > 9 ? "9+" : Count.ToString(CultureInfo.InvariantCulture);

    public void Initialize(StorePanelController controller, ObservableDictionary<string, int> lootPacks)
    {
        (this.controller, this.lootPacks) = (controller, lootPacks);
        base.Initialize(null, null);
        subscriptions.Dispose();
        subscriptions.Add(() => lootPacks.CollectionModified += OnModified, () => lootPacks.CollectionModified -= OnModified);
        NotifyAllPropertiesChanged();
    }

    /// <summary>While anyone holds it, nothing that comes or goes is shown: a crate that was bought opens at once, and never waits here.</summary>
    public void Hold(bool holds)
    {
        holders += holds ? 1 : -1;
        OnModified(null, EventArgs.Empty);
    }

    public void Select() => controller?.OnViewLootPacksButton();

    protected override void OnDestroy()
    {
        subscriptions.Dispose();
        base.OnDestroy();
    }

    private void OnModified(object? sender, EventArgs args)
    {
        if (holders == 0)
        {
            NotifyAllPropertiesChanged();
        }
    }
}
