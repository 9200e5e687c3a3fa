using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>From "buy" to the gems on the counter, as a strip of pictures.</summary>
[Trait("Needs", "Window")]
public sealed class PurchaseStory
{
    private static SceneObject TopScreen => PlayedGame.Top!.EnabledUI!.First().SceneObject;

    [Fact]
    public void InTheSimulatedStore()
    {
        using var city = new CityFolder(PlayedCity.Day4);
        DataFolder.Use(city.Path);
        using var host = new WindowHost("Purchase", 1280, 720);
        var pictures = new PictureBook("purchase");
        PurchaseSimulator.IsOn = true;
        PlayedGame.Begin(() => host.Run(1));
        PlayedGame.CloseAll(() => Wait(0.7f));
        Wait(2);

        StorePanelController.Show(null, ProtoStoreEntry.SectionType.Cash, StorePanelController.OpenSource.CashHud);
        Wait(1.5f);
        pictures.Take(host, "store");
        TopScreen.GetAllBelow<BuyButtonViewModel>().Single(static b => b.Cost == "$4.99").Tap();
        Wait(1.2f);
        pictures.Take(host, "simulator");
        var gems = LocalPlayerInfo.Instance.Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCashId).GetAmount();
        TopScreen.Get<SimulatorStoreViewModel>()!.Execute();
        foreach (var moment in (string[])["paid", "granted", "counted"])
        {
            Wait(0.4f);
            pictures.Take(host, moment);
        }

        Assert.Equal(gems + 450, LocalPlayerInfo.Instance.Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCashId).GetAmount());
        PlayedGame.CloseAll(() => Wait(0.7f));
        Wait(1);
        pictures.Take(host, "city");

        void Wait(float seconds) => host.Skip(seconds);
    }
}
