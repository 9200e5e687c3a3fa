namespace Spirefold;

public sealed partial class ModelRoot
{
    public InputSystem InputSystem { get; } = new();
}
