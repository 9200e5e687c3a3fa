namespace Spirefold;

/// <summary>What a hero says who has nothing to do.</summary>
public sealed class HeroBubbleViewModel : ViewModelBase
{
    private string heroId = "";

    public string GetHeroBubbleText => heroId + "_bubble";

    public void Initialize(string newHeroId)
    {
        heroId = newHeroId;
        Initialize(null, null);
        NotifyAllPropertiesChanged();
    }
}
