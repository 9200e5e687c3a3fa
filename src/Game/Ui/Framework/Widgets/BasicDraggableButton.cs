namespace Spirefold;

/// <summary>A button that what lies behind it can be dragged by, such as a page.</summary>
public sealed class BasicDraggableButton : BasicButton, IAllowsDragInput;
