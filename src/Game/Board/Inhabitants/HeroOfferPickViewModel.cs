namespace Spirefold;

/// <summary>The pin over a hero who offers something: it shows what that brings.</summary>
public sealed class HeroOfferPickViewModel : ViewModelBase
{
    private Citizen? hero;

    public string GetRewardIcon
    {
        get
        {
            var game = ModelRoot.Instance.ProtoDB;
            var offer = game.GetDataByTypeAndId<ProtoCitizenAction>(hero?.ActiveActions.FirstOrDefault() ?? "");
            return game.GetDataByTypeAndId<ProtoCurrency>(offer?.LootCurrency1 ?? "")?.Icon ?? "";
        }
    }

    public void Initialize(Citizen hero)
    {
        Unbind();
        this.hero = hero;
        hero.Changed += OnChanged;
        Initialize(null, null);
        OnChanged();
    }

    protected override void OnDestroy()
    {
        Unbind();
        base.OnDestroy();
    }

    private void Unbind()
    {
        if (hero is not null)
        {
            hero.Changed -= OnChanged;
        }
    }

    private void OnChanged() => NotifyPropertyChanged(nameof(GetRewardIcon));
}
