namespace Spirefold.Engine;

/// <summary>A shader with keywords and values. Renderers share it; whoever wants a change for one of them alone copies it, or uses a property block.</summary>
public sealed class Material : EngineObject
{
    private static readonly int MainTextureId = ShaderProperty.Id("_MainTex");
    private static readonly int ColorId = ShaderProperty.Id("_Color");

    private readonly SortedSet<string> keywords;
    private Shader? shader;

    public Material(Shader? shader, string name = "")
    {
        this.shader = shader;
        Name = name.Length > 0 ? name : shader?.Name ?? "";
        keywords = new SortedSet<string>(StringComparer.Ordinal);
    }

    /// <summary>A copy of shader, name, keywords, instancing flag and values.</summary>
    public Material(Material original)
    {
        shader = original.shader;
        Name = original.Name;
        IsInstanced = original.IsInstanced;
        keywords = new SortedSet<string>(original.keywords, StringComparer.Ordinal);
        Values.CopyFrom(original.Values);
    }

    public Shader? Shader
    {
        get => shader;
        set
        {
            shader = value;
            KeywordVersion++;
        }
    }

    /// <summary>Told to code that only gives per-renderer values to such materials; everything is drawn in instances either way.</summary>
    public bool IsInstanced { get; set; } = true;

    public PropertyTable Values { get; } = new();

    public IReadOnlyCollection<string> Keywords => keywords;

    public Texture? MainTexture
    {
        get => Values.GetTexture(MainTextureId);
        set => Values.SetTexture(MainTextureId, value);
    }

    public Color Color
    {
        get => Values.Has(ColorId) ? Values.GetColor(ColorId) : Color.White;
        set => Values.SetColor(ColorId, value);
    }

    /// <summary>Drawn after the others, from back to front.</summary>
    internal bool IsBlended => shader is { IsBlended: true } || keywords.Contains("_VARIANT_FADE");

    /// <summary>Grows when the shader or a keyword changes.</summary>
    internal int KeywordVersion { get; private set; }

    public bool IsKeywordEnabled(string keyword) => keywords.Contains(keyword);

    public void EnableKeyword(string keyword)
    {
        if (keywords.Add(keyword))
        {
            KeywordVersion++;
        }
    }
}
