namespace Spirefold;

/// <summary>On top while somebody else's city is visited.</summary>
public abstract class VisitController : GameController;
