namespace Spirefold;

public sealed class BattlePassIntroViewModel : ViewModelBase
{
    private BattlePassIntroController? dialogController;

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
