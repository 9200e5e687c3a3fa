namespace Spirefold;

/// <summary>A rarity in a row or a list of chances.</summary>
public sealed class RarityShareViewModel : ViewModelBase
{
    private RarityShare? share;

    public string Chance => $"{share?.Chance:0.#}%";

    public string Title => share is null ? "" : GameHelper.T(share.Rarity.Name.Package, share.Rarity.Name.Key);

    public string Color => share?.Rarity.Color?.Header ?? "";

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        base.Initialize(parent, models);
        share = models is [RarityShare given, ..] ? given : null;
        NotifyAllPropertiesChanged();
    }
}
