using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A card. Its back shows only how rare it is.</summary>
public sealed class GrantResultCardViewModel : ViewModelBase
{
    /// <summary>From here on a card is celebrated.</summary>
    private const int Epic = 2;

    private static readonly RecordName<ProtoSound> CardTurn = new("CardTurn");
    private static readonly RecordName<ProtoSound> CardTurnRare = new("CardTurnRare");

    private Config? config;
    private bool revealed = true;
    private bool isOpening;

    [Authored] public Animator? CardOpenAnimator { get; set; }

    [Authored] public string CardOpenAnimatorEvent { get; set; } = "";

    [Authored] public float CardOpenAnimatorEventDuration { get; set; }

    public ProtoGrantResult? GrantResult => config?.GrantResult;

    public string RarityColor => (GrantResultEntryViewModel.RarityOf(GrantResult) ?? ProtoRarity.ByIndex(0, ModelRoot.Instance.ProtoDB))?.Color?.Header ?? "";

    private bool IsPrecious => GrantResultEntryViewModel.RarityOf(GrantResult)?.Order >= Epic;

    public bool Revealed
    {
        get => revealed;
        private set
        {
            if (SetProperty(ref revealed, value))
            {
                config?.CardRevealed();
            }
        }
    }

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        config = models is [Config given, ..] ? given : null;
        revealed = config?.Revealed ?? true;
        base.Initialize(parent, models);
        if (revealed)
        {
            CardOpenAnimator?.Play(CardOpenAnimatorEvent, 1);
        }
        else
        {
            config!.CardHidden();
        }

        NotifyAllPropertiesChanged();
    }

    public void Open()
    {
        if (!Revealed && !isOpening)
        {
            isOpening = true;
            StartRoutine(Turn());
        }
    }

    private IEnumerator Turn()
    {
        CardOpenAnimator?.Play(CardOpenAnimatorEvent);
        SoundSystem.RaiseAudio(IsPrecious ? CardTurnRare : CardTurn);
        yield return Engine.Wait.Seconds(CardOpenAnimatorEventDuration);
        Revealed = true;
    }

    /// <param name="Revealed">It starts face up.</param>
    /// <param name="CardHidden">Told when it starts face down.</param>
    /// <param name="CardRevealed">Told when it has turned.</param>
    public sealed record Config(ProtoGrantResult GrantResult, bool Revealed, Action CardHidden, Action CardRevealed);
}
