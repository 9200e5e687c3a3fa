namespace Spirefold;

public interface IBackButtonHandler
{
    /// <returns>Whether the press was taken; otherwise the next in the chain is asked.</returns>
    bool OnBackButton();
}
