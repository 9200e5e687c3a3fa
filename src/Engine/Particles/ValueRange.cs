namespace Spirefold.Engine;

/// <summary>Anything between two values; a single number stands for itself.</summary>
public readonly record struct ValueRange(float Min, float Max)
{
    public static implicit operator ValueRange(float value) => new(value, value);

    /// <summary>0 gives the one end, 1 the other.</summary>
    public float Evaluate(float share) => Min + ((Max - Min) * share);
}
