using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Cards;

/// <summary>A box that is still closed: wait, or pay.</summary>
internal static class MysteryBoxDialog
{
    public static ScreenContent Screen { get; } = new(nameof(MysteryBoxDialog), Build, static () => MysteryBoxController.Show(Samples.MysteryBox));

    private static SceneObject Build()
    {
        var card = DialogCards.New<MysteryBoxViewModel>(760);
        card.Crown(360).ShowsBuilding(nameof(MysteryBoxViewModel.BuildingId));
        card.Centred(Theme.Title).Says("Something rattles inside");
        var time = card.Group("Time").AsRow(16, new Edges(24, 20), Align.Center);
        time.Inlay(24).TakesInput = false;
        time.Line("", Theme.Note).Says("Opens in");
        time.Line("", Theme.KeyValue).Shows(nameof(MysteryBoxViewModel.TimeLeftFormatted));
        var buttons = card.Group("Buttons").AsRow(Theme.Gap, new Edges(0, 0, 16, 8), Align.Top);
        buttons.ButtonFace("…", ButtonLook.Soft).Says("I'll wait").Calls(nameof(MysteryBoxViewModel.Close));
        AddBuyButton(buttons, card.SceneObject.Get<MysteryBoxViewModel>()!);
        return card.SceneObject;
    }

    private static void AddBuyButton(CanvasRect buttons, MysteryBoxViewModel dialog)
    {
        var place = buttons.Column(20);
        var buy = dialog.BuyButton = place.SceneObject.Add<BuyButtonViewModel>();
        buy.OnPurchase.Listen(dialog, nameof(MysteryBoxViewModel.Rush));
        var face = place.ButtonFace("…", ButtonLook.Main).Calls(nameof(BuyButtonViewModel.Tap));
        face.Words().Shows(nameof(BuyButtonViewModel.Cost), "Open  {0}");
        place.Line("", Theme.Note, Align.Center).Says("Tap again to pay").ShownWhen(nameof(BuyButtonViewModel.DoubleTapShowing));
    }
}
