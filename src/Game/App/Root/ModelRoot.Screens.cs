namespace Spirefold;

public sealed partial class ModelRoot
{
    public ToDoList OuterToDoList { get; init; } = null!;

    public ToDoList InnerToDoList { get; init; } = null!;

    public InputDisablerSystem InputDisablerSystem { get; init; } = null!;

    public DialogScrimSystem DialogScrimSystem { get; init; } = null!;

    public BackButtonStack BackButtonStack { get; init; } = null!;
}
