using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Scenes;

public sealed class BuyButtonTests
{
    /// <summary>How many taps buy it; none where there isn't money enough.</summary>
    [Theory]
    [InlineData(null, 0, 1)]
    [InlineData(PlayerBlob.CurrencyCashId, 1, 2)]
    [InlineData(PlayerBlob.CurrencyCashId, 1_000_000, 0)]
    public void MoneyOfTheGameIsAskedForTwice(string? currency, int price, int taps)
    {
        using var folder = new CityFolder(PlayedCity.Minute10);
        using var host = new HeadlessHost(dataFolder: folder.Path);
        PlayedGame.Begin(() => host.Step());
        var button = CanvasRect.New("Buy", UIContext.Instance.DialogRoot2!.Transform).SceneObject.Add<BuyButtonViewModel>();
        var (bought, refused) = (0, 0);
        button.OnPurchase.Raised += () => bought++;
        button.OnOutOfCurrency.Raised += () => refused++;
        button.Initialize(null, [new BuyButtonViewModel.Config { Free = currency is null, CurrencyId = currency, CurrencyQuantity = price }]);
        for (var tap = 1; tap <= 2; tap++)
        {
            button.Tap();
            host.StepSeconds(1);
            Assert.Equal((taps == 2 && tap == 1, taps == 0 ? tap : 0), (button.DoubleTapShowing, refused));
            Assert.Equal(taps == 0 ? 0 : tap / taps, bought);
        }

        // It asks for as long as the player thinks about it. After a tap on something else the price is asked for anew, and so is
        // another price, or one that another screen came over.
        if (taps == 2)
        {
            button.Tap();
            host.StepSeconds(60);
            Assert.True(button.DoubleTapShowing);
            host.Player.Tap(new Vector2(Screen.Width / 2f, 2));
            host.StepSeconds(0.5);
            Assert.False(button.DoubleTapShowing);
            button.Tap();
            new SceneObject("Screen").Add<DialogSimple>().Show(null);
            button.Tap();
            Assert.Equal(1, bought);
            button.Initialize(null, button.Models);
            button.Tap();
            button.Initialize(null, [new BuyButtonViewModel.Config { CurrencyId = currency, CurrencyQuantity = price + 1 }]);
            button.Tap();
            Assert.Equal(1, bought);
        }
    }

    /// <summary>The counter shows it already.</summary>
    [Fact]
    public void WhatTheCityHasJustEarnedIsMoneyToo()
    {
        const int Earned = 10;
        using var host = PlayedGame.Open(PlayedCity.Minute10);

        // The purse has to wait for whoever is at work on the saved game.
        host.StepUntil(static () => !ModelRoot.Instance.TransactionProcessor.IsBusy);
        var (button, refused) = (CanvasRect.New("Buy").SceneObject.Add<BuyButtonViewModel>(), 0);
        button.OnOutOfCurrency.Raised += () => refused++;
        var price = LocalPlayerInfo.Instance.Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId).GetAmount() + Earned;
        ModelRoot.Instance.CitySim.GrantCurrency(TransactionSystem.CollectCityCurrency.CollectReason.NORMAL, PlayerBlob.CurrencyCoinId, Earned);
        button.Initialize(null, [new BuyButtonViewModel.Config { CurrencyId = PlayerBlob.CurrencyCoinId, CurrencyQuantity = price }]);
        button.Tap();
        Assert.Equal(0, refused);
    }
}
