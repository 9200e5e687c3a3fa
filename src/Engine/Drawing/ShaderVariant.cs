namespace Spirefold.Engine;

/// <summary>A shader, by its name, with some of its keywords on.</summary>
public readonly record struct ShaderVariant(string Shader, params string[] Keywords);
