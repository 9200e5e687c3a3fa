using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>What a tween starts from or aims at: numbers, or a reference to anything. Passing one on costs no memory.</summary>
public readonly struct TweenValue
{
    private readonly Vector4 numbers;
    private readonly object? reference;

    private TweenValue(Vector4 numbers, object? reference = null) => (this.numbers, this.reference) = (numbers, reference);

    public float Number => numbers.X;

    public Vector2 Vector2 => new(numbers.X, numbers.Y);

    public Vector3 Vector3 => new(numbers.X, numbers.Y, numbers.Z);

    public Color Color => numbers;

    public static TweenValue Of(object? reference) => new(default, reference);

    /// <summary>The referred object, or null when there is none of that type.</summary>
    public T? As<T>()
        where T : class => reference as T;

    public static implicit operator TweenValue(float value) => new(new Vector4(value, 0, 0, 0));

    public static implicit operator TweenValue(Vector2 value) => new(new Vector4(value, 0, 0));

    public static implicit operator TweenValue(Vector3 value) => new(new Vector4(value, 0));

    public static implicit operator TweenValue(Color value) => new(value);

    public static implicit operator TweenValue(Vector3[] path) => new(default, path);
}
