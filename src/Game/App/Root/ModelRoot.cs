namespace Spirefold;

/// <summary>Where every system of the running game is found. Each room declares its own in a part of this class.</summary>
public sealed partial class ModelRoot
{
    public static ModelRoot Instance => InstanceOrNull ?? throw new InvalidOperationException("The game is not set up yet.");

    public static ModelRoot? InstanceOrNull { get; internal set; }
}
