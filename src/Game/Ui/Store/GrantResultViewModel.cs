using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A crate and its cards. The player opens it and turns one card after the other, or all at once.</summary>
public sealed class GrantResultViewModel : ViewModelBase
{
    /// <summary>Until a card has come out of the crate, and a moment in which its edge tells how rare it is.</summary>
    private const float SecondsBeforeTurn = 0.65f;

    private const float SecondsBetweenTurns = 0.12f;

    private static readonly RecordName<ProtoSound> CrateOpen = new("CrateOpen");

    private static readonly TextName OpenCrate = new("Store", "OpenCrate");
    private static readonly TextName NextCard = new("Store", "NextCard");
    private static readonly TextName LastCard = new("Store", "LastCard");
    private static readonly TextName CardsLeft = new("Store", "CardsLeft");

    private Config? config;
    private bool revealed;
    private bool isOpening;
    private int drawn;
    private Routine? turning;

    /// <summary>Plays while the crate opens.</summary>
    [Authored] public Animator? LootPackOpenAnimator { get; set; }

    [Authored] public string LootPackOpenAnimatorEvent { get; set; } = "";

    [Authored] public float LootPackOpenAnimatorEventDuration { get; set; }

    public string Title => config?.Title ?? "";

    public string LootPackIcon => config?.LootPackIcon ?? "";

    /// <summary>The crate, by its picture.</summary>
    public string PackId =>
        LootPackIcon.Length == 0 ? "" : ModelRoot.Instance.ProtoDB.EnumerateDataByType<ProtoLootPack>().FirstOrDefault(p => p.Icon == LootPackIcon)?.id ?? "";

    public bool HasPack => PackId.Length > 0;

    public bool IsOpening { get => isOpening; private set => SetProperty(ref isOpening, value); }

    /// <summary>The crate is open.</summary>
    public bool Revealed
    {
        get => revealed;
        private set
        {
            if (SetProperty(ref revealed, value))
            {
                NotifyPropertyChanged(nameof(CardConfigs));
                NotifyCards();
            }
        }
    }

    public IReadOnlyList<GrantResultCardViewModel.Config> CardConfigs { get; private set; } = [];

    public int CardsNotRevealed => Cards.Count(static c => !c.Revealed);

    public bool RevealedAllCards => CardsNotRevealed == 0;

    /// <summary>How many have left the crate.</summary>
    public int Drawn
    {
        get => drawn;
        private set
        {
            if (SetProperty(ref drawn, value))
            {
                NotifyCards();
            }
        }
    }

    /// <summary>Side by side, and not one after the other.</summary>
    public bool AllTogether { get; private set; }

    public int CountLeft => CardConfigs.Count - Drawn;

    public string LeftText => !Revealed ? Title : CountLeft > 0 ? GameHelper.T(CardsLeft, CountLeft) : "";

    /// <summary>What there is to do next.</summary>
    public string NextText => GameHelper.T(!Revealed ? OpenCrate : CountLeft > 0 ? NextCard : LastCard);

    public bool CanTurnAll => CountLeft > (Revealed ? 0 : 1);

    /// <summary>Of the rarity of the card that is looked at.</summary>
    public string LightColor => Drawn > 0 && Cards.ElementAtOrDefault(Drawn - 1) is { } card ? card.RarityColor : "";

    internal IEnumerable<GrantResultCardViewModel> Cards => SceneObject.GetAllBelow<GrantResultCardViewModel>(includeInactive: true);

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        if (models is not [Config given, ..])
        {
            return;
        }

        config = given;
        revealed = AllTogether = given.LootPackIcon is null;
        CardConfigs = [.. given.GrantResults.Select(r => new GrantResultCardViewModel.Config(r, revealed, CardHidden, CardRevealed))];
        drawn = revealed ? CardConfigs.Count : 0;
        base.Initialize(parent, models);
        NotifyAllPropertiesChanged();
    }

    public void Open()
    {
        if (!IsOpening && !Revealed)
        {
            IsOpening = true;
            StartRoutine(OpenPack());
        }
    }

    /// <summary>Opens the crate, takes the next card out, or leaves once the last has been seen.</summary>
    public void Next()
    {
        if (!Revealed)
        {
            Open();
        }
        else if (CountLeft > 0)
        {
            Draw();
        }
        else if (RevealedAllCards)
        {
            // Before, "Done" has just come into the place of "Next card", under a finger that taps on.
            Close();
        }
    }

    /// <summary>The crate or a card. Only the button leaves: who taps fast sees the last card too.</summary>
    public void Touch()
    {
        if (CountLeft > 0)
        {
            Next();
        }
    }

    public void TurnAll()
    {
        IsOpening = Revealed = AllTogether = true;
        Drawn = CardConfigs.Count;
        turning?.Stop();
        turning = StartRoutine(TurnTheRest());
    }

    public void Close() => config?.Close();

    public void CardHidden() => NotifyPropertyChanged(nameof(RevealedAllCards));

    public void CardRevealed() => NotifyPropertyChanged(nameof(RevealedAllCards));

    private IEnumerator OpenPack()
    {
        LootPackOpenAnimator?.Play(LootPackOpenAnimatorEvent);
        SoundSystem.RaiseAudio(CrateOpen);
        yield return Engine.Wait.Seconds(LootPackOpenAnimatorEventDuration);
        if (!Revealed)
        {
            Revealed = true;
            Draw();
        }
    }

    // A player in a hurry takes the next card before this one has turned; it turns at once.
    private void Draw()
    {
        turning?.Stop();
        foreach (var card in Cards.Take(Drawn))
        {
            card.Open();
        }

        Drawn++;
        turning = StartRoutine(TurnSoon(Cards.ElementAtOrDefault(Drawn - 1)));
    }

    private static IEnumerator TurnSoon(GrantResultCardViewModel? card)
    {
        yield return Engine.Wait.Seconds(SecondsBeforeTurn);
        card?.Open();
    }

    private IEnumerator TurnTheRest()
    {
        yield return Engine.Wait.Seconds(SecondsBeforeTurn);
        foreach (var card in Cards.ToArray())
        {
            if (!card.Revealed)
            {
                card.Open();
                yield return Engine.Wait.Seconds(SecondsBetweenTurns);
            }
        }
    }

    private void NotifyCards()
    {
        foreach (var name in (string[])[nameof(CountLeft), nameof(LeftText), nameof(NextText), nameof(CanTurnAll), nameof(LightColor), nameof(AllTogether)])
        {
            NotifyPropertyChanged(name);
        }
    }

    /// <param name="Close">Ends the dialog.</param>
    /// <param name="LootPackIcon">Null when nothing is to be opened.</param>
    public sealed record Config(Action Close, IReadOnlyCollection<ProtoGrantResult> GrantResults, string Title, string? LootPackIcon);
}
