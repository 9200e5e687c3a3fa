namespace Spirefold;

public enum TransformComponent
{
    Position,
    Rotation,
    Scale,
}

public enum VectorComponent
{
    X,
    Y,
    Z,
}

/// <summary>One number of an object's place, and the member that it comes from.</summary>
public readonly record struct TransformComponentBind(
    [property: BindableProperty] string BindProperty,
    TransformComponent Type,
    VectorComponent Component,
    float Multiplier = 1,
    int BindIndex = 0);
