namespace Spirefold;

/// <summary>One thing that a hero can do, and what it brings.</summary>
public sealed class InspectCitizenActionCell : ViewModelBase
{
    private const float PaleAlpha = 0.5f;

    private ProtoCitizenAction? action;

    public enum State
    {
        /// <summary>He offers it now.</summary>
        Offered,

        /// <summary>He knows it.</summary>
        Known,

        /// <summary>He has yet to learn it.</summary>
        Locked,
    }

    public string GetNameKey => action?.id + "_name";

    public int GetUnlockLevel => action?.LevelUnlock ?? 0;

    public State ViewState =>
        action is null || Panel is not { } panel || panel.GetLevel < action.LevelUnlock ? State.Locked : panel.IsReady ? State.Offered : State.Known;

    /// <summary>He has learnt it with the level that the player sees him reach.</summary>
    public bool IsNew => ViewState == State.Known && action!.LevelUnlock > Panel!.LevelBefore;

    /// <summary>What can't be chosen now is pale.</summary>
    public float Alpha => ViewState == State.Offered ? 1 : PaleAlpha;

    public string GetRewardIcon1 => IconOf(action?.LootCurrency1);

    public int GetRewardAmount1 => AmountOf(action?.LootCurrency1, action?.LootAmount1 ?? 0);

    /// <summary>The player has enough of what it brings, and isn't offered it.</summary>
    public bool IsFull => action is not null && !ModelRoot.Instance.CitySim.IsOfUse(action);

    public string GetRewardIcon2 => IconOf(action?.LootCurrency2);

    public int GetRewardAmount2 => AmountOf(action?.LootCurrency2, action?.LootAmount2 ?? 0);

    public bool HasSecondReward => GetRewardAmount2 > 0;

    private InspectCitizenViewModel? Panel => Parent as InspectCitizenViewModel;

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        base.Initialize(parent, models);
        action = models is [string id, ..] ? ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoCitizenAction>(id) : null;
        NotifyAllPropertiesChanged();
    }

    public void OnButtonPressed()
    {
        if (action is not null && ViewState == State.Offered)
        {
            Panel!.Execute(action);
        }
    }

    private static string IconOf(string? currencyId) =>
        string.IsNullOrEmpty(currencyId) ? "" : ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoCurrency>(currencyId)?.Icon ?? "";

    private static int AmountOf(string? currencyId, int amount) => string.IsNullOrEmpty(currencyId) ? 0 : ModelRoot.Instance.CitySim.CountPay(currencyId, amount);
}
