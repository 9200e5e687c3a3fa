using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Greets the player with the message of the day, for as long and as often as that says. A changed message begins anew.</summary>
public sealed class MotdDialogController : DialogController
{
    private static readonly RecordName<ProtoPrefab> MotdDialog = new("MotdDialog");

    public override ToDoList.Priority Priority => ToDoList.Priority.MID;

    public override bool ComesByItself => true;

    public override RecordName<ProtoPrefab> ID => MotdDialog;

    /// <summary>Null without a message that can be read.</summary>
    public MotdOxaJson? MotdOxa { get; private set; }

    private static PlayerBlob Blob => ModelRoot.Instance.LocalPlayerInfo.Blob;

    public static void Show() => ToDoList.Add(new MotdDialogController());

    /// <summary>For a player who comes home.</summary>
    public static void ShowIfEligible()
    {
        var controller = new MotdDialogController();
        controller.GetOXA();
        if (controller.IsEligible())
        {
            ToDoList.Add(controller);
        }
    }

    /// <summary>Reads the message. One that is no good is logged, and counts as none.</summary>
    public void GetOXA()
    {
        if (ModelRoot.Instance.ProtoDB.GetSetting(Settings.Motd)?.stringValue is not { } text)
        {
            Log<MotdDialogController>.Error("ProtoSetting {0} is missing and needs to be set up.", Settings.Motd);
            return;
        }

        try
        {
            if (Json.Deserialize(text) is not IReadOnlyDictionary<string, object?> json)
            {
                Log<MotdDialogController>.Error("ProtoSetting {0} is not a json array.", Settings.Motd);
                return;
            }

            MotdOxa = new MotdOxaJson(json);
        }
        catch (Exception exception) when (exception is InvalidCastException or ParseException)
        {
            Log<MotdDialogController>.Error(exception, "ProtoSetting {0} can't be read.", Settings.Motd);
            return;
        }

        if (text != Blob.MotdOXA.Value)
        {
            ShowMOTDAction(0, text).LogExceptions();
        }
    }

    public bool IsEligible()
    {
        var now = ModelRoot.Instance.TimeContext.Now;
        return MotdOxa is { MaxViews: { } most, StartTime: { } start, EndTime: { } end } && Blob.MotdViews.Value < most && start <= now && end > now;
    }

    protected override void Initialize(SceneObject go)
    {
        if (MotdOxa is null)
        {
            GetOXA();
        }

        StatManager.TrackCount("dialog", "motd", "view", null, ID, ModelRoot.Instance.CityScoreText, 1);
        base.Initialize(go);
        InitializeOrExit<MotdViewModel>(go, viewModel =>
        {
            ShowMOTDAction(Blob.MotdViews.Value + 1, Blob.MotdOXA.Value).LogExceptions();
            viewModel.Initialize(this);
        });
    }

    private static Task ShowMOTDAction(int viewAmount, string? oxaString) =>
        ModelRoot.Instance.TransactionProcessor.CommitAsync(new ViewedMotd(viewAmount, oxaString));
}
