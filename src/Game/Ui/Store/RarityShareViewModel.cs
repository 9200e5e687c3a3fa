namespace Spirefold;

/// <summary>A rarity in a bar or a list of chances.</summary>
public sealed class RarityShareViewModel : ViewModelBase
{
    private const float BarWidth = 160;

    private RarityShare? share;

    /// <summary>Its part of a bar.</summary>
    public float Width => BarWidth * (float)(share?.Chance ?? 0) / 100;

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
