using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Store;

/// <summary>Players never see it: it asks a developer how a purchase is to end.</summary>
internal static class SimulatorStore
{
    public static ScreenContent Screen { get; } = new(nameof(SimulatorStore), Build, static () => ToDoList.Add(new SimulatorStoreController(new())));

    private static SceneObject Build()
    {
        var card = DialogCards.New<SimulatorStoreViewModel>(800);
        var view = card.SceneObject.Get<SimulatorStoreViewModel>()!;
        card.Title(nameof(SimulatorStoreViewModel.Close)).Says("Simulated purchase");
        view.PurchaseSuccess = Switch(card, "It succeeds", isOn: true);
        view.PurchaseFail = Switch(card, "It fails");
        view.PurchaseCancel = Switch(card, "It is canceled");
        view.DropMetaData = Switch(card, "Forget what was asked for");
        var row = card.Group("Delay").AsRow(20, new Edges(24, 16)).Asking(height: 104);
        row.Text("", Theme.Value).Says("Seconds to wait").Growing();
        view.DelaySeconds = row.Field("0", width: 200);
        card.Answer(nameof(SimulatorStoreViewModel.Execute)).Words().Says("Go on");
        return card.SceneObject;
    }

    private static Toggle Switch(CanvasRect card, string words, bool isOn = false)
    {
        var row = card.Group(words).AsRow(20, new Edges(24, 16)).Asking(height: 88);
        row.Text("", Theme.Value).Says(words).Growing();
        return row.Switch(isOn);
    }
}
