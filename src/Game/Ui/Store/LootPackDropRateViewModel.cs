using Plugins.Game.GrantHelpers;

namespace Spirefold;

/// <summary>The chances of a crate.</summary>
public sealed class LootPackDropRateViewModel : ViewModelBase
{
    private ViewModelConfig? config;

    /// <summary>How likely each number of cards is, in percent.</summary>
    public IReadOnlyList<(double Chance, int Quantity)>? DropCountChances => config?.DropCountChances;

    /// <summary>What one card can bring.</summary>
    public IReadOnlyList<GrantPreview>? Drops => config?.Drops;

    public int Cards => config?.DropCountChances[0].Quantity ?? 0;

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        if (ValidateArguments(models, out ViewModelConfig? given))
        {
            config = given;
            base.Initialize(null, models);
            NotifyAllPropertiesChanged();
        }
    }

    public sealed record ViewModelConfig(IReadOnlyList<(double Chance, int Quantity)> DropCountChances, IReadOnlyList<GrantPreview> Drops);
}
