namespace Spirefold;

public sealed class BattlePassIntroViewModel : ViewModelBase
{
    private BattlePassIntroController? dialogController;

    /// <summary>How long season and day still last, while there is a season.</summary>
    public string Timers => IsInitialized && HasSeason ? $"{BattlePassDialogViewModel.SeasonTimer}, {BattlePassDailyViewModel.DailyTimer}" : "";

    private static bool HasSeason =>
        BattlePassSeasonHelper.FindPlayerActiveSeason(ModelRoot.Instance.ProtoDB, ModelRoot.Instance.TimeContext.UtcNow, LocalPlayerInfo.Instance.Blob) is not null;

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        if (!ValidateArguments(models, out BattlePassIntroController? controller))
        {
            LogInvalidArguments();
            return;
        }

        base.Initialize(parent, models);
        dialogController = controller;
        NotifyAllPropertiesChanged();
    }

    public void Close() => dialogController?.Close();
}
