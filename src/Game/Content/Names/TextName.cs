namespace Spirefold;

/// <summary>A text that code shows, by bundle and key. Declared once, as a static member, where the content check finds it.</summary>
public readonly record struct TextName(string Bundle, string Key)
{
    public override string ToString() => $"{Bundle}/{Key}";
}
