using Spirefold.Engine;

namespace Spirefold;

/// <summary>A like that a visitor left. The first tap reads it, and the next visitor's takes its place.</summary>
public sealed class VisitDataController : Component, IPointerClickHandler
{
    private const string VisitorFlyoff = "CityVisitorFlyoff";
    private const float FlyoffSeconds = 3;

    private int tileIndex;
    private long visitor;
    private bool canTouch;

    public void SetData(int tileIndex, long visitor) => (this.tileIndex, this.visitor, canTouch) = (tileIndex, visitor, true);

    public void OnPointerClick(PointerEvent data) => Acknowledge();

    public void Acknowledge()
    {
        if (canTouch)
        {
            canTouch = false;
            AcknowledgeVisitAction().LogExceptions();
        }
    }

    private async Task AcknowledgeVisitAction()
    {
        var game = ModelRoot.Instance;
        var (place, root, who) = (Transform.Position, Transform.Parent?.SceneObject, visitor);
        await game.TransactionProcessor.CommitAsync(new AcknowledgeVisit(game.GameboardModel.CityId.Value, new TileCoordinates(tileIndex), who));

        // By now the marker may be gone, or another visitor's.
        var anchor = new SceneObject("flyoffAnchor", root == null ? null : root);
        anchor.Transform.Position = place;
        anchor.Add<SelfDestruct>().Seconds = FlyoffSeconds;
        game.GameboardModel.SpawnCityVisitorFlyoff?.Invoke(anchor, VisitorFlyoff, who);
    }
}
