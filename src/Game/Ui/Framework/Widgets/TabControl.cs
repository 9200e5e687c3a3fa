using Spirefold.Engine;

namespace Spirefold;

/// <summary>Shows the page of the button that was pressed last. Until then pages are as their template has them.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class TabControl : Component
{
    [Authored] public TabPage[] TabPages = [];

    public void OnTabClicked(TabPage tabPageToActivate)
    {
        foreach (var page in TabPages)
        {
            page.Page.Active = page == tabPageToActivate;
        }
    }

    protected override void OnAwake()
    {
        foreach (var page in TabPages)
        {
            page.Tab.Clicked.Raised += () => OnTabClicked(page);
        }
    }
}
