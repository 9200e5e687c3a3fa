/*
 * Holds the possible outcomes of a loot roll and prints them one level deeper, under a heading
 * line with its own quantity and chance.
 */
namespace Plugins.Game.GrantHelpers;

/// <summary>A choice that chance makes.</summary>
public sealed class GrantPreviewOneOf(ProtoGrantEntry source, int quantity, List<GrantPreview> grantPreviews) : GrantPreview(source, quantity)
{
    public List<GrantPreview> GrantPreviews { get; } = grantPreviews;

    public override string ToStringDebug(int depth) => string.Join(
        '\n', GrantPreviews.Select(p => p.ToStringDebug(depth + 1)).Prepend($"{DescribeQuantity(depth)} from the following"));
}
