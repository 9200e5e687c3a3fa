namespace Spirefold.Engine;

/// <summary>A shader, by its name, with some of its keywords on.</summary>
public readonly record struct ShaderVariant(string Shader, params string[] Keywords)
{
    /// <summary>Compiles it, which takes a moment. Without a window there is nothing to do.</summary>
    public void WarmUp()
    {
        if (Gpu.IsReady)
        {
            Engine.Shader.Find(Shader)?.ProgramFor(Keywords.Concat(ShaderGlobals.EnabledKeywords));
        }
    }
}
