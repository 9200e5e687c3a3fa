/*
 * Prints a list of previews for debugging, ending each with a line break.
 */
namespace Plugins.Game.GrantHelpers;

public static class GrantPreviewUtils
{
    public static string ToStringDebug(IEnumerable<GrantPreview> grantPreviews) =>
        string.Concat(grantPreviews.Select(static p => p.ToStringDebug(0) + "\n"));
}
