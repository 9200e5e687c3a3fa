namespace Spirefold;

/// <summary>Waits until the player's purse of one currency changes.</summary>
/// <remarks>Offered to lessons: none of the game's has it.</remarks>
public sealed class WaitForEP : ProtoActionController
{
    private CurrencyData? currency;

    public override void Enter()
    {
        if (Find<ProtoCurrency>(0) is not { } record)
        {
            IsComplete = true;
            return;
        }

        currency = GameboardModel.Instance.GetWalletCurrency(record.id);
        currency.Changed += OnChanged;
    }

    public override void Finish()
    {
        currency?.Changed -= OnChanged;
        base.Finish();
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateId<ProtoCurrency>("currency")];

    private void OnChanged(CurrencyDataEvent change) => IsComplete = true;
}
