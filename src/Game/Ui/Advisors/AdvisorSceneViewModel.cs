namespace Spirefold;

public sealed class AdvisorSceneViewModel : ViewModelBase
{
    private AdvisorSceneController? controller;
    private ProtoQuest? quest;
    private string suffix = "";

    public string? AdvisorImage => ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoAdvisor>(quest?.Advisor ?? "")?.UIVisual;

    public string Text => GetLocKey(suffix);

    /// <summary>For a quest that asks for a game.</summary>
    public string WaitForGame => GameHelper.LocalizedDuration(GameOutlook.Wait, 2);

    public string ButtonText => GetLocKey(suffix + "_cta");

    public void Initialize(AdvisorSceneController controller, ProtoQuest quest, string suffix)
    {
        (this.controller, this.quest, this.suffix) = (controller, quest, suffix);
        Initialize(null, null);
        NotifyAllPropertiesChanged();
    }

    public void CloseDialog() => controller?.OnBackButton();

    public void OnButtonPressed() => CloseDialog();

    private string GetLocKey(string suffix) => quest is null ? "" : $"{(string.IsNullOrEmpty(quest.locKey) ? quest.id : quest.locKey)}_{suffix}";
}
